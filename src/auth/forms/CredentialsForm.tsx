import { type ReactNode, useRef } from 'react';
import { Keyboard } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import type { TextType } from '../../ui/AppText';
import { TestAutomationHelper } from '../../ui/automation';
import { useRefocusAfterSend } from '../../ui/useRefocusAfterSend';
import { announceRefusal } from '../announceRefusal';
import type { EditionLoginProps } from '../types';
import { FormArea, type FormAreaHandle } from './FormArea';
import { LoginButton, type LoginButtonProps } from './LoginButton';
import { getLoginButtonDisableState, isSigningIn, onPasswordSubmit } from './loginRules';
import { ShowPasswordButton } from './ShowPasswordButton';
import {
  type InputHandle,
  TextInputWithTitleComponent,
  type TextInputWithTitleProps,
} from './TextInputWithTitleComponent';

const MAX_AIG_CHARACTERS = 15;

type Contract =
  | 'username'
  | 'password'
  | 'onUserNameChange'
  | 'onPasswordChange'
  | 'loginDetails'
  | 'preAuthenticationProcess'
  | 'showPassword';

interface CredentialsFormProps extends Pick<EditionLoginProps, Contract> {
  /** Without it, the password field has no button that shows the password. */
  onChangePasswordVisibility?: () => void;
  /** Face and size of the titles above both fields. */
  titleType?: TextType;
  /** Changes to the usual field for the user name. */
  userNameField?: Partial<TextInputWithTitleProps>;
  passwordField?: Partial<TextInputWithTitleProps>;
  loginButton?: Partial<Omit<LoginButtonProps, 'onPress' | 'isSigningIn'>>;
  isOnDark?: boolean;
  /** Warns about an empty password, too, when somebody presses the return key. */
  isStrict?: boolean;
  /** Shown below the login button. */
  children?: ReactNode;
}

/** User name, password and login button: what all sign-in forms have in common. */
export function CredentialsForm(props: CredentialsFormProps) {
  const { showPassword, onChangePasswordVisibility, isOnDark } = props;
  const form = useRef<FormAreaHandle>(null);
  const passwordInput = useRef<InputHandle>(null);
  const { loginView } = CurrentLanguage.Language;
  const isBusy = isSigningIn(props);
  useRefocusAfterSend(isBusy, passwordInput);

  const submitPassword = () => {
    const next = onPasswordSubmit(props);
    if (next === 'signIn') form.current?.submit();
    if (next === 'warn') announceRefusal(loginView.alert.enterUsernameAndPassword, showFailureBriefly);
  };
  const signIn = () => {
    Keyboard.dismiss();
    void props.preAuthenticationProcess();
  };

  return (
    <FormArea ref={form} onSubmit={signIn} style={styles.form}>
      <TextInputWithTitleComponent
        title={loginView.usernamePlaceholder}
        titleType={props.titleType}
        inputValue={props.username ?? ''}
        onChangeInputText={props.onUserNameChange}
        onSubmit={() => passwordInput.current?.focus()}
        submitBehavior="submit"
        editable={!isBusy}
        autoComplete="username"
        isOnDark={isOnDark}
        testID={TestAutomationHelper.keys.login.username}
        {...props.userNameField}
      />
      <TextInputWithTitleComponent
        setInputRef={passwordInput}
        title={loginView.passwordPlaceholder}
        titleType={props.titleType}
        inputValue={props.password ?? ''}
        onChangeInputText={props.onPasswordChange}
        onSubmit={submitPassword}
        submitBehavior={props.isStrict ? 'submit' : 'blurAndSubmit'}
        editable={!isBusy}
        isPassword={!showPassword}
        autoComplete="current-password"
        returnKeyType="done"
        {...(AppHelper.isKumoulAIG() && { maxLength: MAX_AIG_CHARACTERS })}
        isOnDark={isOnDark}
        testID={TestAutomationHelper.keys.login.password}
        end={
          onChangePasswordVisibility && (
            <ShowPasswordButton
              title={loginView.passwordPlaceholder}
              isShown={showPassword}
              onPress={onChangePasswordVisibility}
            />
          )
        }
        {...props.passwordField}
      />
      <LoginButton
        isSigningIn={isBusy}
        disabled={getLoginButtonDisableState(props)}
        onPress={() => form.current?.submit()}
        {...props.loginButton}
      />
      {props.children}
    </FormArea>
  );
}

const styles = AppStyleSheet.create({ form: { width: '100%', gap: 14 } });
