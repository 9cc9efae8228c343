import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppHelper } from '../../core/AppHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { LoginCurve } from '../../ui/illustrations/LoginCurve';
import { AnimatedImage } from '../../ui/pictures/AnimatedImage';
import { AppImage } from '../../ui/pictures/AppImage';
import { useSidePadding } from '../../ui/useSidePadding';
import { FormScroller } from '../FormScroller';
import { LogoCircle } from '../LogoCircle';
import { useSideBySide } from '../sideBySide';
import { circleDimension, hasBackgroundPicture, isNewLoginPage, loginLogo } from './loginLook';

const LOGO_MARGIN = 50;

function Ground() {
  const { Theme } = CurrentTheme;
  if (isNewLoginPage()) {
    const colors = AppHelper.isLightBackground()
      ? ([Theme.BACKGROUNDCOLOR, Theme.WHITE] as const)
      : Theme.APP_GRADIENT;
    return (
      <LinearGradient colors={colors} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.cover} />
    );
  }
  const veil = AppHelper.isDarkBackgroundLogin() ? Theme.NEUTRALCOLOR : Theme.WHITE;
  return (
    <>
      {hasBackgroundPicture() && (
        <AppImage renderOnlyIcon source={ImageAssets.LoginBackground} pictureStyles={styles.picture} />
      )}
      <View style={[styles.cover, { backgroundColor: ColorHelper(veil).alpha(0.8).css() }]} />
    </>
  );
}

function Logo({ isHigh = false }: { isHigh?: boolean }) {
  const { width, height } = useWindowDimensions();
  const size = circleDimension({ width, height: isHigh ? height * 2 : height });
  const inner = size - LOGO_MARGIN;
  return (
    <LogoCircle size={size}>
      <AnimatedImage
        source={loginLogo() ?? ImageAssets.LoginLogo}
        resizeMode="contain"
        backgroundColor={CurrentTheme.Theme.TRANSPARENT}
        style={{ width: inner, height: inner, borderRadius: inner / 4 }}
      />
    </LogoCircle>
  );
}

interface LoginFrameProps {
  /** Language and version, in the upper corner. */
  corner: ReactNode;
  /** What is drawn over everything: sheets and an organisation's own page. */
  overlay: ReactNode;
  children: ReactNode;
}

/**
 * The layout around every form of the login screen: logo above, the form in a panel below, clear of the
 * keyboard.
 */
export function LoginFrame({ corner, overlay, children }: LoginFrameProps) {
  const { width } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const { paddingStart, paddingEnd } = useSidePadding();
  const isNew = isNewLoginPage();
  const isBeside = useSideBySide();
  const hasHalves = isNew && isBeside;
  const isStacked = isNew && !isBeside;
  return (
    <View style={styles.screen}>
      <Ground />
      {hasHalves && (
        <View style={styles.half}>
          <Logo isHigh />
        </View>
      )}
      {/* Both layouts draw the form at the same place in the tree, so that turning the phone keeps what was typed. */}
      <FormScroller isHalf={hasHalves}>
        {isStacked && (
          <View style={[styles.top, { paddingTop: insets.top + 48 }]}>
            <Logo />
          </View>
        )}
        {isStacked && <LoginCurve width={width} fill={CurrentTheme.Theme.WHITE} />}
        <View
          style={[
            styles.bottom,
            isNew && styles.panel,
            hasHalves && styles.sidePanel,
            { paddingBottom: insets.bottom + 24, paddingEnd: hasHalves ? paddingEnd : 0 },
          ]}
        >
          <View style={[styles.column, isStacked && styles.raised, isBeside && !isNew && styles.wide]}>
            {children}
          </View>
        </View>
      </FormScroller>
      <View
        style={[
          styles.corner,
          { top: insets.top + 12 },
          isBeside ? { start: paddingStart + 16 } : styles.atEnd,
        ]}
      >
        {corner}
      </View>
      {overlay}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  cover: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 },
  picture: { position: 'absolute', width: '100%', height: '100%', resizeMode: 'cover' },
  top: { flexGrow: 1, flexBasis: 200, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  bottom: { flexGrow: 1, justifyContent: 'flex-end', alignItems: 'center' },
  panel: { flexGrow: 0, minHeight: 320, justifyContent: 'flex-start', backgroundColor: Theme.WHITE },
  column: { flexGrow: 1, width: '100%', maxWidth: 480 },
  wide: { maxWidth: 960 },
  half: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    width: '50%',
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  sidePanel: { flexGrow: 1, justifyContent: 'center', paddingTop: 24 },
  // Moves the form up into the white space under the curve.
  raised: { marginTop: -56 },
  corner: { position: 'absolute', alignItems: 'flex-end' },
  atEnd: { end: 16 },
});
