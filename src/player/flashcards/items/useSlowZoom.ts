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
import { FLASHCARD_SCALE_ANIMATION } from './flashcardScaleAnimation';

const { SCALE_DURATION, SCALE_FROM, SCALE_TO, SCALE_EASING } = FLASHCARD_SCALE_ANIMATION;
const RETURN = 500;

/** Slowly enlarges and shrinks a picture while its card is in view. */
export function useSlowZoom(isWanted: boolean) {
  const progress = useSharedValue(0);
  useEffect(() => {
    const canZoom = isWanted && ApplicationSettingsHelper.canShowParallaxScaleAnimationForFlashcardImages;
    const easing = Easing.bezier(...SCALE_EASING);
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
