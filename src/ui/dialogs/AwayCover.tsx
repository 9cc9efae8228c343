import { useEffect, useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { appState } from '../../platform/appState';

/** Hides what is below it from the app switcher of iOS, which shows a picture of the app. */
export function AwayCover() {
  const [isAway, setAway] = useState(false);
  useEffect(() => appState.subscribe((state) => setAway(state !== 'active')), []);
  if (!isAway || !PlatformHelper.isiOS()) return null;
  return <Image source={ImageAssets.LoginSplashAnimated} style={styles.cover} />;
}

const styles = StyleSheet.create({
  cover: { position: 'absolute', inset: 0, width: '100%', height: '100%' },
});
