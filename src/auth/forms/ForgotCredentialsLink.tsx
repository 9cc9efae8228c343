import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { LoginViewStates } from '../../shell/store/actionTypes';
import type { TextType } from '../../ui/AppText';
import type { EditionLoginProps } from '../types';
import { LoginLink } from './LoginLink';
import { isSigningIn } from './loginRules';

interface ForgotCredentialsLinkProps extends Pick<EditionLoginProps, 'loginDetails' | 'updateState'> {
  title?: string;
  color?: string;
  type?: TextType;
  isUnderlined?: boolean;
}

/** Leads to the form for a forgotten name or password, where the edition has one. */
export function ForgotCredentialsLink({ title, color, updateState, ...props }: ForgotCredentialsLinkProps) {
  if (AppHelper.disableForgotCredential()) return null;
  return (
    <LoginLink
      title={title ?? CurrentLanguage.Language.loginView.forgotCredentials}
      color={color}
      type={props.type}
      isUnderlined={props.isUnderlined}
      onPress={() => {
        if (!isSigningIn(props)) updateState({ loginViewState: LoginViewStates.FORGOT_PASSWORD });
      }}
      testID="forgot-credentials"
    />
  );
}
