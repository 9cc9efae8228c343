import type { Feature } from '../../shell/registry';
import { notificationHandlers } from './notificationHandlers';

/** The look at the learner's face before and during an assessment (`isProctoredAssessmentEnabled`). */
export const faceCheck: Feature = {
  notificationHandlers,
  gallery: async () => (await import('./gallerySection')).faceCheckPieces,
};
