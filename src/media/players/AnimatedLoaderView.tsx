import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { CachedImage } from '../../ui/pictures/CachedImage';

interface AnimatedLoaderViewProps {
  showLoader: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

const turning = {
  animationName: { from: { transform: [{ rotate: '0deg' }] }, to: { transform: [{ rotate: '360deg' }] } },
  animationDuration: 3000,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'linear',
} as const;

/** Covers a loading video with a spinner on black. */
export function AnimatedLoaderView({ showLoader, containerStyle }: AnimatedLoaderViewProps) {
  if (!showLoader) return null;
  return (
    <View style={[styles.cover, containerStyle]}>
      <Animated.View style={turning}>
        <CachedImage source={ImageAssets.loaderIcons} />
      </Animated.View>
    </View>
  );
}

const styles = AppStyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: CurrentTheme.Theme.BLACK,
  },
});
