import { useContext, useEffect, useRef, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { windowSize } from '../../core/device/windowSize';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { toggleScreenshot } from '../../core/permissions/toggleScreenshot';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { launchImage } from '../../platform/launchImage';
import { outliveErrors, watchErrors } from '../../platform/uncaughtErrors';
import { OrientationHelper } from '../../ui/OrientationHelper';
import { AnimatedImage } from '../../ui/pictures/AnimatedImage';
import { AnimationFiles } from '../../ui/pictures/AnimationFiles';
import { AnimationPlayer, type AnimationPlayerHandle } from '../../ui/pictures/AnimationPlayer';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { useIsMounted } from '../../ui/useIsMounted';
import { replaceCurrentScreenWithScreen } from '../navigation/NavigationHelper';
import { ScreenPropertiesContext } from '../navigation/ScreenPropertiesContext';
import type { ScreenProps } from '../registry';
import { chooseSplash } from './chooseSplash';
import { findFirstScreen } from './findFirstScreen';
import { logUncaught } from './logUncaught';

const DURATION = 3000;
const LARGEST_DISC = 250;
const DISC_MARGIN = 50;

const isShownWhole = () =>
  AppHelper.isTheSkoutron() ||
  AppHelper.isWoupum() ||
  AppHelper.isRaifeir() ||
  AppHelper.isRaifeirProd() ||
  AppHelper.isRaifeirStore();

function ClientLogo() {
  const disc = Math.min(Math.floor(windowSize.width / 2), LARGEST_DISC);
  const size = disc - DISC_MARGIN;
  const { toplogo } = AppSwitchDataHelper.getClientLogoConfig();
  return (
    <View style={[styles.full, styles.client]}>
      <View style={[styles.disc, { width: disc, height: disc, borderRadius: disc / 2 }]}>
        {toplogo ? (
          <AnimatedImage
            source={{ uri: toplogo }}
            resizeMode="contain"
            backgroundColor="white"
            style={{ width: size, height: size }}
          />
        ) : null}
      </View>
    </View>
  );
}

/** The first screen of the navigator. It gives way to the login screen, with the link that opened the app. */
export function SplashScreenView({ navigation }: Pick<ScreenProps, 'navigation'>) {
  const [kind] = useState(chooseSplash);
  const player = useRef<AnimationPlayerHandle>(null);
  const isFirstStart = useRef(false);
  const isMounted = useIsMounted();
  const properties = useContext(ScreenPropertiesContext);

  const goOn = async () => {
    const { name, params } = await findFirstScreen({ ...properties, isFirstStart: isFirstStart.current });
    if (isMounted.current) replaceCurrentScreenWithScreen(navigation, name, params);
    // Don't do this earlier: a release that can't even start has to fail, so that the update client looks for
    // another one.
    outliveErrors(logUncaught);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once, as the app starts
  useEffect(() => {
    watchErrors(logUncaught);
    void toggleScreenshot();
    OrientationHelper.lockToOrientation(OrientationHelper.OrientationStates.PORTRAIT);
    const timer = kind === 'clientLogo' ? setTimeout(goOn, DURATION) : undefined;
    void StorageHelper.getItemOrNull(StorageHelper.keys.keyLoginIntro).then((marker) => {
      if (!isMounted.current) return;
      isFirstStart.current = !marker;
      if (kind === 'none') void goOn();
      if (kind !== 'animation') return;
      launchImage.hide();
      player.current?.play();
    });
    return () => {
      clearTimeout(timer);
    };
  }, []);

  if (kind === 'none') return <View style={styles.blank} />;
  if (kind === 'clientLogo') return <ClientLogo />;
  return (
    <View style={styles.full}>
      <StatusBarConfiguration hide />
      <Image source={ImageAssets.LoginSplashAnimated} resizeMode="stretch" style={styles.layer} />
      <AnimationPlayer
        ref={player}
        source={AnimationFiles.LoginAnimationSplash}
        duration={DURATION}
        fit={isShownWhole() ? 'contain' : 'cover'}
        onAnimationFinish={goOn}
        style={styles.layer}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  full: { flex: 1 },
  blank: { flex: 1, backgroundColor: 'white' },
  layer: { position: 'absolute', top: 0, start: 0, width: '100%', height: '100%' },
  client: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'white' },
  disc: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'white' },
});
