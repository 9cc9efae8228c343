import { useEffect, useRef, useState } from 'react';
import { Animated } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { hasNativeDriver, motionDuration } from '../../ui/motion';
import { getCacheLifetimeText } from './getCacheLifetimeText';

const READING_TIME = 10_000;
const FADE = 400;

/** Says for a while how old the numbers may be. */
export function RefreshCacheBanner() {
  const [isVisible, setVisible] = useState(true);
  const opacity = useRef(new Animated.Value(1)).current;
  useEffect(() => {
    const fade = Animated.timing(opacity, {
      toValue: 0,
      duration: motionDuration(FADE),
      useNativeDriver: hasNativeDriver,
    });
    const timer = setTimeout(() => fade.start(({ finished }) => finished && setVisible(false)), READING_TIME);
    return () => {
      clearTimeout(timer);
      fade.stop();
    };
  }, [opacity]);

  if (!isVisible) return null;
  return (
    <Animated.View style={[styles.banner, { opacity }]}>
      <AppText type={TextType.SMEDIUM} style={styles.text}>
        {CurrentLanguage.Language.refresh.refreshBanner.replace('{0}', getCacheLifetimeText())}
      </AppText>
    </Animated.View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  banner: {
    marginHorizontal: 16,
    marginBottom: 8,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: Theme.GREY19,
    backgroundColor: ColorHelper(Theme.PRIMARYCOLOR).alpha(0.05).css(),
  },
  text: { color: Theme.TEXTCOLOR },
});
