import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { deviceInfo } from '../../platform/device';
import { LoadingMask } from '../../ui/LoadingMask';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { WebPage } from '../../ui/WebPage';

// Hides the title bar every second, because the player shows it again.
const HIDE_TITLE_BAR = `setInterval(function () {
  var bar = document.getElementsByClassName('ytp-chrome-top')[0];
  if (bar) bar.style.display = 'none';
}, 1000)`;

export function ImageItem({ screen }: { screen: string }) {
  const [isLoading, setLoading] = useState(true);
  return (
    <View style={styles.full}>
      <CachedImage
        source={{ uri: screen }}
        resizeMode="contain"
        style={styles.full}
        onLoadStart={() => setLoading(true)}
        onLoadEnd={() => setLoading(false)}
      />
      {isLoading && <LoadingMask color={CurrentTheme.Theme.WHITE} style={[styles.over, styles.clear]} />}
    </View>
  );
}

export const YouTubeItem = ({ screen, isAlone }: { screen: string; isAlone: boolean }) => (
  <WebPage
    url={screen}
    // In a browser, the video takes every drag on it. Swipes below it, over the dots, still turn the slides.
    style={deviceInfo.isBrowser && !isAlone && styles.aboveDots}
    injectedJavaScript={HIDE_TITLE_BAR}
    loadingText={CurrentLanguage.Language.common.fetchingView.loadingText}
  />
);

const styles = StyleSheet.create({
  full: { flex: 1, width: '100%' },
  over: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0, pointerEvents: 'none' },
  clear: { backgroundColor: 'transparent' },
  aboveDots: { marginBottom: 68 },
});
