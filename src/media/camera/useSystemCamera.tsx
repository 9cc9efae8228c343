import type { ReactNode } from 'react';
import { type MediaOptions, type PickedFile, pickers } from '../../platform/pickers';

export interface SystemCamera {
  /** Resolves with null when the user cancels; rejects without a camera or the permission to use it. */
  open(options: MediaOptions): Promise<PickedFile[] | null>;
  /** The component that calls this hook has to render this: in browsers it is the camera screen. */
  view: ReactNode;
}

const systemCamera: SystemCamera = { open: pickers.openCamera, view: null };

/** Opens the phone's own camera screen. */
export const useSystemCamera = (): SystemCamera => systemCamera;
