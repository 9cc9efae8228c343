import { useEffect } from 'react';
import {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';

export const FLASHCARD_SCALE_ANIMATION = { SCALE_DURATION: 13_000, SCALE_FROM: 1, SCALE_TO: 1.3 } as const;

const { SCALE_DURATION, SCALE_FROM, SCALE_TO } = FLASHCARD_SCALE_ANIMATION;
const RETURN = 500;

/** Slowly enlarges and shrinks a picture while its card is in view. */
export function useSlowZoom(isWanted: boolean) {
  const progress = useSharedValue(0);
  useEffect(() => {
    const canZoom = isWanted && ApplicationSettingsHelper.canShowParallaxScaleAnimationForFlashcardImages;
    const easing = Easing.bezier(0.23, 0.07, 0.25, 1);
    progress.set(
      canZoom
        ? withRepeat(withTiming(1, { duration: SCALE_DURATION, easing }), -1, true)
        : withTiming(0, { duration: RETURN }),
    );
    return () => cancelAnimation(progress);
  }, [isWanted, progress]);
  return useAnimatedStyle(
    () => ({ transform: [{ scale: interpolate(progress.get(), [0, 1], [SCALE_FROM, SCALE_TO], 'clamp') }] }),
    [progress],
  );
}
