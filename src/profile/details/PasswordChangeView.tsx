import { type ComponentRef, type Ref, useRef, useState } from 'react';
import { type TextInput, useWindowDimensions } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { mayHaveArrived } from '../../core/requests/failures';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AnimatedView } from '../../ui/AnimatedView';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BottomSheet } from '../../ui/dialogs/BottomSheet';
import { FormScroll } from '../../ui/FormScroll';
import { Touchable } from '../../ui/Touchable';
import { useLiveText } from '../../ui/useAnnouncement';
import { useRefocusAfterSend } from '../../ui/useRefocusAfterSend';
import { LineInput } from './LineInput';
import { type NewPassword, newPasswordError } from './passwordCheck';
import { type ProfileRecord, storedPassword } from './profileForm';
import { changePassword } from './requests';

interface PasswordChangeViewProps {
  forwardRef: Ref<ModalBoxHandle>;
  /** Called with the new password as it was sent, which may be encrypted. */
  onPasswordChange: (password: string) => void;
  /** The learner has to choose a new password, so the sheet can't be closed. */
  isInitialPasswordReDirect?: boolean;
  /** For people who have to change a password that they don't know. Resolves to false if the logout failed. */
  onLogOut?: () => Promise<boolean>;
  profileData: ProfileRecord;
}

interface TextInputWithTitleProps {
  title: string;
  input: string;
  onChangeText: (text: string) => void;
  isNew?: boolean;
  editable: boolean;
  testID: string;
  ref?: Ref<ComponentRef<typeof TextInput>>;
}

const TextInputWithTitle = ({ title, input, isNew, ...field }: TextInputWithTitleProps) => (
  <LineInput
    {...field}
    label={title}
    value={input}
    secureTextEntry
    autoCapitalize="none"
    autoCorrect={false}
    autoComplete={isNew ? 'new-password' : 'current-password'}
    returnKeyType="done"
    contextMenuHidden
    lineColor={CurrentTheme.Theme.PRIMARYCOLOR}
  />
);

const nothingTyped = { oldPassword: '', newPassword: '', confirmPassword: '', typed: null };

const REFUSED = 417;

/** The sheet in which learners change their password. */
export function PasswordChangeView(props: PasswordChangeViewProps) {
  const { isInitialPasswordReDirect: isForced = false, profileData } = props;
  const [entry, setEntry] = useState<NewPassword & { oldPassword: string }>(nothingTyped);
  const [refusal, setRefusal] = useState('');
  /** An error that doesn't come from the entries, such as a lost connection. The learner can try again. */
  const [failure, setFailure] = useState('');
  const [isChangingPassword, setChanging] = useState(false);
  const [isLoggingOut, setLoggingOut] = useState(false);
  const oldPasswordInput = useRef<ComponentRef<typeof TextInput>>(null);
  useRefocusAfterSend(isChangingPassword, oldPasswordInput);
  const { height } = useWindowDimensions();
  // Leaves room for the logout, even below an error.
  const minHeight = isForced ? 480 : 400;
  const { common, drawer, profile } = CurrentLanguage.Language;
  const { oldPassword, newPassword, confirmPassword } = entry;
  const refusedEntry = refusal || newPasswordError(entry, storedPassword(profileData));
  const error = refusedEntry || failure;
  useLiveText(error);
  const isComplete = oldPassword !== '' && newPassword !== '' && newPassword === confirmPassword;

  const type = (change: Partial<typeof entry>) => {
    setRefusal('');
    setFailure('');
    setEntry((now) => ({ ...now, ...change }));
  };

  const savePassword = async () => {
    setChanging(true);
    setFailure('');
    try {
      const sent = await changePassword(oldPassword, confirmPassword);
      if (sent === undefined) setRefusal(profile.alert.currentPasswordError);
      else props.onPasswordChange(sent);
    } catch (reason) {
      const { status, responseText } = (reason ?? {}) as Partial<AjaxFailure>;
      const { somethingWentWrong } = common.alert;
      if (status === REFUSED) setRefusal(parseJson(responseText)?.message || somethingWentWrong);
      // A saved password ends the session: the next try would lead to the login screen.
      else setFailure(mayHaveArrived(reason) ? profile.alert.passwordMayBeSaved : somethingWentWrong);
    }
    setChanging(false);
  };

  const logOut = async () => {
    setLoggingOut(true);
    if (!(await props.onLogOut?.())) setLoggingOut(false);
  };

  return (
    <BottomSheet
      ref={props.forwardRef}
      backButtonClose={!isForced}
      backdropPressToClose={!isForced}
      swipeToClose={!isForced}
      onClosed={() => {
        setEntry(nothingTyped);
        setRefusal('');
        setFailure('');
      }}
      style={{ height: Math.min(600, height, Math.max(minHeight, height / 2)) }}
    >
      <FormScroll contentContainerStyle={styles.form}>
        <AppText type={TextType.LBOLD} accessibilityRole="header" style={styles.title}>
          {profile.choosePassword}
        </AppText>
        <TextInputWithTitle
          ref={oldPasswordInput}
          title={profile.oldPassword}
          input={oldPassword}
          onChangeText={(text) => type({ oldPassword: text })}
          editable={!isChangingPassword}
          testID="old-password"
        />
        <TextInputWithTitle
          isNew
          title={profile.newPassword}
          input={newPassword}
          onChangeText={(text) => type({ newPassword: text, typed: 'newPassword' })}
          editable={!isChangingPassword}
          testID="new-password"
        />
        <TextInputWithTitle
          isNew
          title={profile.confirmPassword}
          input={confirmPassword}
          onChangeText={(text) => type({ confirmPassword: text, typed: 'confirmPassword' })}
          editable={!isChangingPassword}
          testID="confirm-password"
        />
        <AppButton
          buttonNeutral
          type={ButtonTypes.INFO}
          title={common.saveText}
          textType={TextType.BOLD}
          showSpinner={isChangingPassword}
          disabled={isChangingPassword || isLoggingOut || !isComplete || refusedEntry !== ''}
          onPress={() => void savePassword()}
          containerStyle={styles.save}
          touchableStyle={styles.saveArea}
          testID="save-password"
        />
        {error !== '' && (
          <AnimatedView key={error} animation="fadeInUp" duration={500} style={styles.error}>
            <AppText accessibilityRole="alert" style={styles.errorText}>
              {error}
            </AppText>
          </AnimatedView>
        )}
        {isForced && (
          <Touchable
            disabled={isChangingPassword || isLoggingOut}
            onPress={() => void logOut()}
            style={styles.logOut}
            testID="password-log-out"
          >
            <AppText type={TextType.SEMIBOLD} style={styles.logOutText}>
              {isLoggingOut ? drawer.logoutMessage : drawer.logoutText}
            </AppText>
          </Touchable>
        )}
      </FormScroll>
    </BottomSheet>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  form: { padding: 24, gap: 16 },
  title: { color: Theme.TEXTCOLOR },
  saveArea: { alignSelf: 'center' },
  save: { minWidth: 100 },
  logOut: { alignSelf: 'center', minHeight: 44, justifyContent: 'center', paddingHorizontal: 12 },
  logOutText: { color: Theme.PRIMARYCOLOR },
  error: {
    minHeight: 50,
    justifyContent: 'center',
    padding: 8,
    borderRadius: 8,
    backgroundColor: Theme.ALERT,
  },
  errorText: { textAlign: 'center', color: Theme.WHITE },
});
