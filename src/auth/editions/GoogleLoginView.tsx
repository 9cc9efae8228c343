import { View } from 'react-native';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { CredentialsForm } from '../forms/CredentialsForm';
import { ForgotCredentialsLink } from '../forms/ForgotCredentialsLink';
import { DescriptiveStrip, LoginLogo } from '../forms/LoginLogo';
import { isFormHidden } from '../forms/loginRules';
import { logoBlock } from '../forms/logoBlock';
import { sideBySide, useSideBySide } from '../sideBySide';
import type { EditionLoginProps } from '../types';
import { type GoogleLook, hasCredentialsForm, offersGoogle } from './googleLooks';
import { openSignOn } from './openSignOn';
import { SignOnButton } from './SignOnButton';
import { useGoogleSignIn } from './useGoogleSignIn';

type GoogleLoginProps = EditionLoginProps & { look: GoogleLook };

function Choices({ look, ...props }: GoogleLoginProps) {
  const onGoogleSignIn = useGoogleSignIn(props);
  const { loginView } = CurrentLanguage.Language;
  const { WHITE, BLACK } = CurrentTheme.Theme;
  const { signOn } = look;
  return (
    <View style={styles.choices}>
      {signOn && (
        <SignOnButton
          title={loginView[signOn.title]}
          isUppercase
          {...(signOn.isPlain && { ground: WHITE, color: BLACK })}
          onPress={() => void openSignOn(props, signOn.page?.())}
        />
      )}
      {offersGoogle(look) && (
        <SignOnButton
          title={loginView.signInWithGoogle}
          ground={WHITE}
          color={BLACK}
          image={ImageAssets.googleLogo}
          onPress={() => void onGoogleSignIn()}
          testID="google-sign-in"
        />
      )}
    </View>
  );
}

/**
 * People sign in with Google, on a sign-on page, or with name and password: the edition's `look` says which
 * of these it has.
 */
export function GoogleLoginView(props: GoogleLoginProps) {
  const { look, isReviewVersion, isNewLoginPage } = props;
  const logoKey = AppSwitchDataHelper.getWhiteLabelAppConfig().LOGIN_LOGO;
  const isHidden = !look.isNeverHidden && isFormHidden(props);
  const isBeside = useSideBySide() && !isNewLoginPage;
  return (
    <View style={[styles.view, isBeside && sideBySide.view]}>
      {look.hasLogo && !isNewLoginPage && (
        <View style={[styles.logo, isBeside && sideBySide.half]}>
          {logoBlock(logoKey) === 'logo' && <LoginLogo />}
          <DescriptiveStrip logoKey={logoKey} />
        </View>
      )}
      {!isHidden && (
        <View style={[styles.form, isBeside && sideBySide.half]}>
          {hasCredentialsForm(look, props) && (
            <CredentialsForm
              {...props}
              titleType={look.titleType}
              loginButton={look.isRound ? { containerStyle: styles.round } : undefined}
            >
              <ForgotCredentialsLink {...props} color={CurrentTheme.Theme.ALERT} />
            </CredentialsForm>
          )}
          {!isReviewVersion && <Choices {...props} />}
        </View>
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  view: { width: '100%', flexGrow: 1 },
  logo: { flexGrow: 1, justifyContent: 'center', gap: 12 },
  form: { width: '100%', maxWidth: 400, alignSelf: 'center', padding: 20 },
  round: { borderRadius: 25 },
  choices: { gap: 12, paddingTop: 10, paddingBottom: 30 },
});
