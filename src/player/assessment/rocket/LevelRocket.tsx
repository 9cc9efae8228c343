import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { ImageAssets } from '../../../core/theme/ImageAssets';

interface LevelRocketProps {
  /** Height above the launch pad. */
  lift: SharedValue<number>;
  opacity?: SharedValue<number>;
}

export function LevelRocket({ lift, opacity }: LevelRocketProps) {
  const place = useAnimatedStyle(
    () => ({ opacity: opacity?.get() ?? 1, transform: [{ translateY: -lift.get() }] }),
    [lift, opacity],
  );
  return <Animated.Image source={ImageAssets.unskilledIcon} style={[styles.rocket, place]} />;
}

const styles = AppStyleSheet.create({
  rocket: { position: 'absolute', bottom: 43, start: 129, width: 32, height: 56 },
});
