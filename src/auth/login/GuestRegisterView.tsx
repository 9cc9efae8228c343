import { type ComponentRef, type Ref, useRef, useState } from 'react';
import { type TextInput, type TextInputProps, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { GUEST_STATUS } from '../../core/session/constants';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { buildSettings } from '../../platform/buildSettings';
import { readGuestSession } from '../../shell/links/urlRouteTypes';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppTextInput } from '../../ui/AppTextInput';
import { AppView } from '../../ui/AppView';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { textTypeStyle } from '../../ui/textStyles';
import type { GuestRecord } from '../proceedRegisterGuestURl';

interface GuestRegisterViewProps {
  /** What the guest link holds: Base64 of the session's JSON record. */
  sessionToken: string;
  onGuestLogin: (guest: GuestRecord) => void;
  /** `isGuestLogin`: the visitor has an account and signs in with it. */
  onCancel: (isGuestLogin: boolean) => void;
  isBusy?: boolean;
}

const MAX_LENGTH = 150;
const EMAIL = /^[a-zA-Z0-9_.-]+@(?:[a-zA-Z0-9-]+\.)+[a-zA-Z0-9]{2,}$/;

const GUEST = {
  authType: 3,
  contexts: '[2]',
  isIOS: false,
  isMobileDevice: false,
  lastName: '',
  userStatus: GUEST_STATUS,
};

type FieldProps = TextInputProps & { label: string; ref?: Ref<ComponentRef<typeof TextInput>> };

const Field = ({ label, ...props }: FieldProps) => (
  <View style={styles.field}>
    <AppText type={TextType.SMEDIUM}>{label}</AppText>
    <AppTextInput
      accessibilityLabel={label}
      maxLength={MAX_LENGTH}
      autoCorrect={false}
      {...props}
      style={[textTypeStyle('MNORMAL'), styles.input]}
    />
  </View>
);

/** Lets the visitor of a live session in with a name and an e-mail address. */
export function GuestRegisterView(props: GuestRegisterViewProps) {
  const { sessionToken, onGuestLogin, onCancel, isBusy = false } = props;
  const [displayName, setDisplayName] = useState('');
  const [email, setEmail] = useState('');
  const emailField = useRef<ComponentRef<typeof TextInput>>(null);
  const { common, login, loginView } = CurrentLanguage.Language;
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
      <Field
        label={login.displayName}
        value={displayName}
        onChangeText={setDisplayName}
        editable={!isBusy}
        autoComplete="name"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => emailField.current?.focus()}
        testID="guest-name"
      />
      <Field
        ref={emailField}
        label={login.email}
        value={email}
        onChangeText={setEmail}
        editable={!isBusy}
        autoComplete="email"
        keyboardType="email-address"
        autoCapitalize="none"
        selectTextOnFocus
        returnKeyType="done"
        onSubmitEditing={submit}
        testID="guest-email"
      />
      <AppButton
        buttonNeutral
        textType={TextType.BOLD}
        title={common.getStarted}
        onPress={submit}
        disabled={!isValid || isBusy}
        showSpinner={isBusy}
        testID="guest-start"
      />
      <AppButton
        buttonNeutral
        type={ButtonTypes.INFO}
        title={loginView.loginNowText}
        onPress={() => onCancel(true)}
        disabled={isBusy}
        testID="guest-sign-in"
      />
    </AppView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  form: { alignSelf: 'center', width: '100%', maxWidth: 350, gap: 16, padding: 16 },
  field: { gap: 6 },
  input: {
    height: 48,
    paddingHorizontal: 12,
    color: Theme.TEXTCOLOR,
    backgroundColor: Theme.WHITE,
    borderWidth: 1,
    borderColor: Theme.GREY12,
    borderRadius: 8,
  },
});
