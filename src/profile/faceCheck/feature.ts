import type { Feature } from '../../shell/registry';
import { notificationHandlers } from './notificationHandlers';

declare module '../../core/events/events' {
  interface Events {
    /** The learner's photo was approved or rejected. */
    'faceVerification:reviewed': [];
  }
}

/** Checks the learner's face before and during an assessment (`isProctoredAssessmentEnabled`). */
export const faceCheck: Feature = {
  notificationHandlers,
  gallery: async () => (await import('./gallerySection')).faceCheckPieces,
};
