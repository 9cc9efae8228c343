import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { ButtonTypes } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';
import { SVGView } from '../../ui/pictures/SVGView';
import { CredentialsForm } from '../forms/CredentialsForm';
import { ForgotCredentialsLink } from '../forms/ForgotCredentialsLink';
import type { EditionLoginProps } from '../types';

const Picture = ({ source, size }: { source: 'username' | 'password'; size: number }) => (
  <SVGView
    source={SvgAssets[source]}
    width={size}
    height={size}
    fill={CurrentTheme.Theme.PRIMARYCOLOR}
    containerStyle={styles.picture}
  />
);

/** Name and password with a small picture in each field. There is no button to show the password. */
export function IllustratedCredentials({
  userNameTitle,
  ...props
}: EditionLoginProps & { userNameTitle: string }) {
  const { loginText, passwordPlaceholder } = CurrentLanguage.Language.loginView;
  return (
    <CredentialsForm
      {...props}
      onChangePasswordVisibility={undefined}
      titleType={TextType.BOLD}
      userNameField={{
        title: userNameTitle,
        placeholder: userNameTitle,
        end: <Picture source="username" size={20} />,
      }}
      passwordField={{ placeholder: passwordPlaceholder, end: <Picture source="password" size={24} /> }}
      loginButton={{ title: loginText, type: ButtonTypes.DEFAULT, textType: TextType.LSEMIBOLD }}
    >
      <UnderlinedForgotLink {...props} />
    </CredentialsForm>
  );
}

export const UnderlinedForgotLink = (props: EditionLoginProps) => (
  <ForgotCredentialsLink
    loginDetails={props.loginDetails}
    updateState={props.updateState}
    color={CurrentTheme.Theme.PRIMARYCOLOR}
    type={TextType.BOLD}
    isUnderlined
  />
);

const styles = AppStyleSheet.create({ picture: { paddingHorizontal: 10, pointerEvents: 'none' } });
