import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { isFormHidden } from '../forms/loginRules';
import type { EditionLoginProps } from '../types';
import { hasPasswordForm } from '../waysIn';
import type { CredentialsLook } from './credentialsLooks';
import { IllustratedCredentials, UnderlinedForgotLink } from './IllustratedCredentials';
import { openSignOn } from './openSignOn';
import { SignOnButton } from './SignOnButton';

/** Name and password, or a sign-on outside the app. */
export function CredentialsLoginView({ look, ...props }: EditionLoginProps & { look: CredentialsLook }) {
  if (isFormHidden({ loginDetails: props.loginDetails })) return null;
  const { loginView } = CurrentLanguage.Language;
  const isMicrosoft = look.hasMicrosoft && props.msalEnabled;
  return (
    <View style={styles.column}>
      {!look.userNameTitle && <UnderlinedForgotLink {...props} />}
      {look.userNameTitle && hasPasswordForm(props, look.signOn.length > 0) && (
        <IllustratedCredentials {...props} userNameTitle={loginView[look.userNameTitle]} />
      )}
      {look.signOn.map(({ title, page }, index) => (
        <SignOnButton
          key={index}
          title={typeof title === 'string' ? title : loginView[title.key]}
          ground={String(CurrentTheme.Theme[look.signOnColor ?? 'PRIMARYCOLOR'])}
          onPress={() => void (isMicrosoft ? props.signInWithMsal() : openSignOn(props, page()))}
        />
      ))}
    </View>
  );
}

const styles = AppStyleSheet.create({
  column: {
    width: '100%',
    maxWidth: 400,
    alignSelf: 'center',
    gap: 14,
    paddingHorizontal: 20,
    paddingVertical: 12,
  },
});
