import { useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { AppView } from '../../ui/AppView';
import { LoadingMask } from '../../ui/LoadingMask';
import { InputFormComponent } from './InputFormComponent';
import { PasswordPolicyModal } from './PasswordPolicyModal';
import { type NewPasswordContext, useNewPassword } from './useNewPassword';

interface ResetPasswordViewProps extends NewPasswordContext {
  passwordComplexityRules?: string[];
  passwordRegex: string;
  isOnDark?: boolean;
}

/**
 * The form for a new password, whether a link, a forgotten password or a sign-in led to it. The server checks
 * the rules.
 */
export function ResetPasswordView(props: ResetPasswordViewProps) {
  const { passwordComplexityRules = [], passwordRegex } = props;
  const { isDisableViews, isEntering, submit, leave } = useNewPassword(props);
  const [showModal, setShowModal] = useState(false);
  const { login, loginView } = CurrentLanguage.Language;
  const showPasswordPolicy = Boolean(passwordRegex) && passwordComplexityRules.length > 0;
  if (isEntering) return <LoadingMask text={loginView.authenticatingUser} style={styles.clear} />;
  return (
    <AppView animate animation="fadeIn" duration={500} style={styles.view}>
      <InputFormComponent
        onSubmit={(password) => void submit(password)}
        onCancel={leave}
        buttonTitle={isDisableViews ? login.resettingPassword : login.resetPassword}
        isDisableViews={isDisableViews}
        isOnDark={props.isOnDark}
        showPasswordPolicy={showPasswordPolicy}
        onPressPasswordPolicy={() => setShowModal(true)}
      />
      {showPasswordPolicy && (
        <PasswordPolicyModal
          showModal={showModal}
          onCloseModal={() => setShowModal(false)}
          passwordComplexityRules={passwordComplexityRules}
        />
      )}
    </AppView>
  );
}

const styles = AppStyleSheet.create({
  view: {
    flexGrow: 1,
    justifyContent: 'flex-end',
    width: '100%',
    maxWidth: 400,
    alignSelf: 'center',
    paddingHorizontal: 20,
    paddingVertical: 12,
  },
  clear: { backgroundColor: 'transparent' },
});
