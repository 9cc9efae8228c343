import type { Feature } from '../../shell/registry';
import { notificationHandlers } from './notificationHandlers';

declare module '../../core/events/events' {
  interface Events {
    /** Somebody has judged the learner's photo. */
    'faceVerification:reviewed': [];
  }
}

/** The look at the learner's face before and during an assessment (`isProctoredAssessmentEnabled`). */
export const faceCheck: Feature = {
  notificationHandlers,
  gallery: async () => (await import('./gallerySection')).faceCheckPieces,
};
