import { type ReactNode, useState } from 'react';
import { LoginViewStates } from '../../shell/store/actionTypes';
import type { LoginDetails } from '../../shell/store/reducers';
import { CredentialsForm } from './CredentialsForm';

interface LoginInputProps {
  userName: string;
  password: string;
  setUserName: (text: string) => void;
  setPassword: (text: string) => void;
  onPressLogin: () => void;
  isButtonDisable: boolean;
  isLoading: boolean;
  children?: ReactNode;
}

/** Name and password on an organisation's own page. */
export function LoginInputComponent(props: LoginInputProps) {
  const [showPassword, setShowPassword] = useState(false);
  const loginViewState = props.isLoading ? LoginViewStates.SIGNING_IN : LoginViewStates.NORMAL;
  return (
    <CredentialsForm
      username={props.userName}
      password={props.password}
      onUserNameChange={props.setUserName}
      onPasswordChange={props.setPassword}
      loginDetails={{ loginViewState, isAutoLogin: false } as LoginDetails}
      preAuthenticationProcess={async () => props.onPressLogin()}
      showPassword={showPassword}
      onChangePasswordVisibility={() => setShowPassword((shown) => !shown)}
      {...(props.isButtonDisable && { loginButton: { disabled: true } })}
    >
      {props.children}
    </CredentialsForm>
  );
}
