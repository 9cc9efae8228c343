import { useRef, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { withoutHiddenMarks } from '../../core/lib/withoutHiddenMarks';
import { GUEST_STATUS } from '../../core/session/constants';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { buildSettings } from '../../platform/buildSettings';
import { readGuestSession } from '../../shell/links/urlRouteTypes';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';
import { AppView } from '../../ui/AppView';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { type InputHandle, TextInputWithTitleComponent } from '../forms/TextInputWithTitleComponent';
import { gateStyles } from '../gates/gateStyles';
import type { GuestRecord } from '../proceedRegisterGuestURl';

interface GuestRegisterViewProps {
  /** What the guest link holds: Base64 of the session's JSON record. */
  sessionToken: string;
  onGuestLogin: (guest: GuestRecord) => void;
  /** `isGuestLogin`: the visitor has an account and signs in with it. */
  onCancel: (isGuestLogin: boolean) => void;
  isBusy?: boolean;
  isOnDark?: boolean;
}

const EMAIL = /^[a-zA-Z0-9_.-]+@(?:[a-zA-Z0-9-]+\.)+[a-zA-Z0-9]{2,}$/;

const GUEST = {
  authType: 3,
  contexts: '[2]',
  isIOS: false,
  isMobileDevice: false,
  lastName: '',
  userStatus: GUEST_STATUS,
};

/** Lets the visitor of a live session in with a name and an e-mail address. */
export function GuestRegisterView(props: GuestRegisterViewProps) {
  const { sessionToken, onGuestLogin, onCancel, isBusy = false, isOnDark } = props;
  const [displayName, setDisplayName] = useState('');
  const [typedEmail, setTypedEmail] = useState('');
  const email = withoutHiddenMarks(typedEmail);
  const emailField = useRef<InputHandle>(null);
  const { common, login, loginView } = CurrentLanguage.Language;
  const field = { editable: !isBusy, isOnDark };
  const isValid = displayName.trim() !== '' && EMAIL.test(email);

  const submit = () => {
    if (isBusy) return;
    if (!isValid) {
      emailField.current?.blur();
      AppAlert.show({ title: login.errorTitle, message: login.invalidGuest });
      return;
    }
    const session = readGuestSession(sessionToken);
    if (!session?.clientIdentifier) {
      AppAlert.show({ title: login.errorTitle, message: login.invalidLinkMessage });
      return;
    }
    onGuestLogin({
      ...GUEST,
      userName: email,
      firstName: displayName,
      email,
      password: buildSettings.GUEST_PASSWORD,
      dbPointer: session.clientIdentifier,
      moduleId: session.moduleId,
      sessionId: session.liveSessionId,
    });
  };

  return (
    <AppView animate animation="fadeIn" duration={500} style={styles.form}>
      <TextInputWithTitleComponent
        {...field}
        title={login.displayName}
        inputValue={displayName}
        onChangeInputText={setDisplayName}
        autoComplete="name"
        autoCapitalize="sentences"
        submitBehavior="submit"
        onSubmit={() => emailField.current?.focus()}
        testID="guest-name"
      />
      <TextInputWithTitleComponent
        {...field}
        setInputRef={emailField}
        title={login.email}
        inputValue={typedEmail}
        onChangeInputText={setTypedEmail}
        autoComplete="email"
        keyboardType="email-address"
        selectTextOnFocus
        returnKeyType="done"
        onSubmit={submit}
        testID="guest-email"
      />
      <AppButton
        buttonNeutral
        textType={TextType.BOLD}
        title={common.getStarted}
        onPress={submit}
        disabled={!isValid || isBusy}
        showSpinner={isBusy}
        containerStyle={gateStyles.button}
        testID="guest-start"
      />
      <AppButton
        buttonNeutral
        type={ButtonTypes.INFO}
        title={loginView.loginNowText}
        onPress={() => onCancel(true)}
        disabled={isBusy}
        containerStyle={gateStyles.button}
        testID="guest-sign-in"
      />
    </AppView>
  );
}

const styles = AppStyleSheet.create({
  form: {
    flexGrow: 1,
    justifyContent: 'center',
    width: '100%',
    maxWidth: 400,
    alignSelf: 'center',
    gap: 14,
    paddingHorizontal: 20,
    paddingVertical: 12,
  },
});
