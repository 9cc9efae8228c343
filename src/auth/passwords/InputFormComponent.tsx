import { useReducer, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { useLiveText } from '../../ui/useAnnouncement';
import { useRefocusAfterSend } from '../../ui/useRefocusAfterSend';
import { FormArea, type FormAreaHandle } from '../forms/FormArea';
import { LoginLink } from '../forms/LoginLink';
import { ShowPasswordButton } from '../forms/ShowPasswordButton';
import { type InputHandle, TextInputWithTitleComponent } from '../forms/TextInputWithTitleComponent';
import { RowButtonsComponent } from './RowButtonsComponent';

interface InputFormProps {
  onSubmit: (password: string) => void;
  onCancel: () => void;
  buttonTitle: string;
  isDisableViews: boolean;
  isOnDark?: boolean;
  showPasswordPolicy: boolean;
  onPressPasswordPolicy: () => void;
}

const CHANGE_ACTION = 'CHANGE_ACTION';
const initialTexts = { passwordText: '', confirmPasswordText: '' };

type Texts = typeof initialTexts;
type Action = { type: typeof CHANGE_ACTION; payload: Partial<Texts> };

const change = (texts: Texts, { type, payload }: Action): Texts =>
  type === CHANGE_ACTION ? { ...texts, ...payload } : texts;

/** The fields for a new password, which is typed twice, and the buttons below them. */
export function InputFormComponent(props: InputFormProps) {
  const { isDisableViews } = props;
  const [{ passwordText, confirmPasswordText }, dispatch] = useReducer(change, initialTexts);
  const [isShown, setShown] = useState(false);
  const form = useRef<FormAreaHandle>(null);
  const passwordInput = useRef<InputHandle>(null);
  const confirmInput = useRef<InputHandle>(null);
  useRefocusAfterSend(isDisableViews, passwordInput);
  const { login } = CurrentLanguage.Language;
  const { SUCCESS } = CurrentTheme.Theme;

  const [first, second] = [passwordText.trim(), confirmPasswordText.trim()];
  const isDifferent = first !== '' && second !== '' && first !== second;
  useLiveText(isDifferent ? login.passwordNotMatch : '');
  const canSubmit = !isDisableViews && first !== '' && first === second;
  const type = (payload: Partial<Texts>) => dispatch({ type: CHANGE_ACTION, payload });
  const submit = () => {
    if (!canSubmit) return;
    Keyboard.dismiss();
    props.onSubmit(passwordText);
  };
  const field = {
    isPassword: !isShown,
    editable: !isDisableViews,
    autoComplete: 'new-password',
    isOnDark: props.isOnDark,
  } as const;

  return (
    <FormArea ref={form} onSubmit={submit} style={styles.form}>
      <TextInputWithTitleComponent
        {...field}
        setInputRef={passwordInput}
        title={login.newPassword}
        inputValue={passwordText}
        onChangeInputText={(text) => type({ passwordText: text })}
        onSubmit={() => confirmInput.current?.focus()}
        submitBehavior="submit"
        end={
          <ShowPasswordButton
            title={login.newPassword}
            isShown={isShown}
            onPress={() => setShown((shown) => !shown)}
          />
        }
        testID="new-password"
      />
      <TextInputWithTitleComponent
        {...field}
        setInputRef={confirmInput}
        title={login.confirmPassword}
        inputValue={confirmPasswordText}
        onChangeInputText={(text) => type({ confirmPasswordText: text })}
        onSubmit={() => form.current?.submit()}
        returnKeyType="done"
        testID="confirm-password"
      />
      <RowButtonsComponent
        onSubmit={() => form.current?.submit()}
        onCancel={props.onCancel}
        positiveButtonTitle={props.buttonTitle}
        negativeButtonTitle={login.goBack}
        isDisabled={!canSubmit}
      />
      {props.showPasswordPolicy && (
        <LoginLink
          title={login.passwordPolicy}
          color={SUCCESS}
          isUnderlined
          onPress={props.onPressPasswordPolicy}
          testID="password-policy"
        />
      )}
      {isDifferent && (
        <View style={styles.banner} accessibilityLiveRegion="polite">
          <AppText type={TextType.SSEMIBOLD} numberOfLines={1} style={styles.bannerText}>
            {login.passwordNotMatch}
          </AppText>
        </View>
      )}
    </FormArea>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  form: { width: '100%', gap: 14 },
  banner: { padding: 10, borderRadius: 8, backgroundColor: Theme.ALERT },
  bannerText: { color: Theme.WHITE, textAlign: 'center' },
});
