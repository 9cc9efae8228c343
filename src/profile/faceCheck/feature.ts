import type { Feature } from '../../shell/registry';
import { notificationHandlers } from './notificationHandlers';

export const faceCheck: Feature = {
  notificationHandlers,
  gallery: async () => (await import('./gallerySection')).faceCheckPieces,
};
