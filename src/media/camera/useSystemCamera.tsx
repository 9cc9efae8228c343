import type { ReactNode } from 'react';
import { type MediaOptions, type PickedFile, pickers } from '../../platform/pickers';

export interface SystemCamera {
  /** Resolves with null when the user cancels; rejects where there is no camera or no leave to use it. */
  open(options: MediaOptions): Promise<PickedFile[] | null>;
  /** To be drawn by whoever uses it. */
  view: ReactNode;
}

const systemCamera: SystemCamera = { open: pickers.openCamera, view: null };

/** The system's own camera screen. */
export const useSystemCamera = (): SystemCamera => systemCamera;
