import { Fragment } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { AppText, TextType } from '../../ui/AppText';
import { DescriptiveStrip, LoginLogo } from '../forms/LoginLogo';
import { isLogoDrawnElsewhere } from '../forms/logoBlock';
import { sideBySide, useSideBySide } from '../sideBySide';
import type { EditionLoginProps } from '../types';
import { openSignOn } from './openSignOn';
import { SignOnButton } from './SignOnButton';
import { type SignOnLook, type SignOnRow, titleOf } from './signOnLooks';

const colorOf = (color: SignOnRow['colors'][number]) =>
  color.startsWith('#') ? color : String(CurrentTheme.Theme[color as keyof typeof CurrentTheme.Theme]);

const pictureOf = (key = '') =>
  Object.hasOwn(ImageAssets, key) ? ImageAssets[key as keyof typeof ImageAssets] : null;

function Logo({ blankLogo }: Pick<SignOnLook, 'blankLogo'>) {
  const { LOGIN_LOGO } = AppSwitchDataHelper.getWhiteLabelAppConfig();
  if (AppHelper.isInAppIntegration()) return <LoginLogo source={ImageAssets.SkuskinLogo} />;
  if (isLogoDrawnElsewhere(LOGIN_LOGO)) return null;
  const picture = LOGIN_LOGO === blankLogo ? null : pictureOf(LOGIN_LOGO);
  return (
    <>
      {picture ? <LoginLogo source={picture} /> : <View style={styles.blank} />}
      <DescriptiveStrip logoKey={LOGIN_LOGO} />
    </>
  );
}

/** A logo, and the ways to sign on outside the app. */
export function SignOnLoginView({ look, ...props }: EditionLoginProps & { look: SignOnLook }) {
  const { loginViewState, isAutoLogin } = props.loginDetails;
  const isHidden = isAutoLogin || loginViewState === LoginViewStates.FORGOT_PASSWORD;
  const isBeside = useSideBySide();
  return (
    <View style={[styles.view, isBeside && sideBySide.view]}>
      <View style={[styles.logo, isBeside && sideBySide.half]}>
        <Logo blankLogo={look.blankLogo} />
      </View>
      {!isHidden && (
        <View style={[styles.buttons, look.isLowercase && styles.highButtons, isBeside && sideBySide.half]}>
          {look.buttons.map((row, index) => {
            const page = row.page?.();
            if (row.isOptional && !page) return null;
            const [ground, color] = row.colors.map(colorOf);
            return (
              <Fragment key={index}>
                {row.caption && (
                  <AppText type={TextType.XSSEMIBOLD} style={styles.caption}>
                    {row.caption}
                  </AppText>
                )}
                <SignOnButton
                  title={titleOf(row)}
                  ground={ground}
                  color={color}
                  type={row.type}
                  isUppercase={!look.isLowercase}
                  onPress={() => void openSignOn(props, page)}
                />
              </Fragment>
            );
          })}
        </View>
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  view: { width: '100%', flexGrow: 1 },
  logo: { flexGrow: 1, justifyContent: 'center', alignItems: 'center', gap: 12 },
  blank: { width: 180, height: 190 },
  buttons: {
    width: '100%',
    maxWidth: 400,
    alignSelf: 'center',
    gap: 20,
    paddingHorizontal: 20,
    paddingTop: 20,
    paddingBottom: 30,
  },
  highButtons: { gap: 10, paddingBottom: 50 },
  caption: { marginTop: 20, textAlign: 'center' },
});
