import { cubicBezier } from 'react-native-reanimated';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { motionDuration } from '../../../ui/motion';
import { FLASHCARD_SCALE_ANIMATION } from './flashcardScaleAnimation';

const { SCALE_DURATION, SCALE_FROM, SCALE_TO, SCALE_EASING } = FLASHCARD_SCALE_ANIMATION;

// Zooming in and out is one run: `alternate` would also reverse the easing.
const zooming = {
  animationName: {
    from: { transform: [{ scale: SCALE_FROM }] },
    '50%': { transform: [{ scale: SCALE_TO }] },
    to: { transform: [{ scale: SCALE_FROM }] },
  },
  animationDuration: 2 * SCALE_DURATION,
  animationTimingFunction: cubicBezier(...SCALE_EASING),
  animationIterationCount: 'infinite',
} as const;

/** A CSS animation: scripts would keep the page busy for as long as the card is read. */
export function useSlowZoom(isWanted: boolean) {
  const canZoom = isWanted && ApplicationSettingsHelper.canShowParallaxScaleAnimationForFlashcardImages;
  return canZoom && motionDuration(SCALE_DURATION) > 0 ? zooming : null;
}
