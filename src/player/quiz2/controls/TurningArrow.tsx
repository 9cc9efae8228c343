import { useEffect } from 'react';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppImage } from '../../../ui/pictures/AppImage';
import { useTheme } from '../theme/ThemeProvider';

const TURN = { duration: 200 };

/** An arrow that points down, or up while the part that it opens is open. */
export function TurningArrow({ isUp }: { isUp: boolean }) {
  const { textColor } = useTheme().colors;
  const turn = useSharedValue(isUp ? 1 : 0);
  useEffect(() => turn.set(withTiming(isUp ? 1 : 0, TURN)), [turn, isUp]);
  const style = useAnimatedStyle(() => ({ transform: [{ rotate: `${turn.get() * 180}deg` }] }), [turn]);
  return (
    <Animated.View style={style}>
      <AppImage fontIcon renderOnlyIcon source={ImageAssets.downArrowSVG} size={18} tintColor={textColor} />
    </Animated.View>
  );
}
