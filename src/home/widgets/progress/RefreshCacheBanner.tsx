import { useEffect, useRef, useState } from 'react';
import { Animated, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../../core/theme/ColorHelper';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { motionDuration } from '../../../ui/motion';
import { getCacheLifetimeText } from './getCacheLifetimeText';

const READING_TIME = 10_000;
const FADE = 400;

/** Says for a while how old the dashboard's numbers may be. */
export function RefreshCacheBanner() {
  const [isVisible, setVisible] = useState(true);
  const [height, setHeight] = useState(0);
  const share = useRef(new Animated.Value(1)).current;
  useEffect(() => {
    // The banner shrinks while it fades, so that the views below move up smoothly.
    const fade = Animated.timing(share, {
      toValue: 0,
      duration: motionDuration(FADE),
      useNativeDriver: false,
    });
    const timer = setTimeout(() => fade.start(({ finished }) => finished && setVisible(false)), READING_TIME);
    return () => {
      clearTimeout(timer);
      fade.stop();
    };
  }, [share]);

  if (!isVisible) return null;
  return (
    <Animated.View
      style={[styles.frame, height > 0 && { opacity: share, height: Animated.multiply(share, height) }]}
    >
      <View
        style={styles.space}
        onLayout={({ nativeEvent }) => setHeight((known) => nativeEvent.layout.height || known)}
      >
        <View style={styles.banner}>
          <AppText type={TextType.SEMIBOLD} lineHeight={20} style={styles.text}>
            {CurrentLanguage.Language.refresh.refreshBanner.replace('{0}', getCacheLifetimeText())}
          </AppText>
        </View>
      </View>
    </Animated.View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  frame: { overflow: 'hidden' },
  space: { paddingHorizontal: 16, paddingBottom: 8 },
  banner: {
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: Theme.GREY19,
    backgroundColor: ColorHelper(Theme.PRIMARYCOLOR).alpha(0.05).css(),
  },
  text: { fontSize: 14, color: Theme.TEXTCOLOR },
});
