import type { AnimationFile } from './AnimationFiles';

/** Small scenes that move for as long as they are shown; `AnimationPlayer` plays them. */
export const GifAssets = {
  AssessmentSubmitSuccess: {
    size: [210, 110],
    load: () => import('iblis-react-undraw/dist/components/Completed'),
    motion: {
      0: { transform: [{ scale: 1 }] },
      0.5: { transform: [{ scale: 1.05 }] },
      1: { transform: [{ scale: 1 }] },
    },
  },
  SearchFeedback: {
    size: [230, 180],
    load: () => import('iblis-react-undraw/dist/components/Feedback'),
    motion: {
      0: { transform: [{ translateY: 0 }] },
      0.5: { transform: [{ translateY: -6 }] },
      1: { transform: [{ translateY: 0 }] },
    },
  },
} satisfies Record<string, AnimationFile>;
