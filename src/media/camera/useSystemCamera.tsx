import { type ReactNode, useCallback } from 'react';
import { deviceInfo } from '../../platform/device';
import { type MediaOptions, type PickedFile, pickers } from '../../platform/pickers';
import { loadable } from '../../shell/loadable';
import type { OwnCameraProps } from './CameraScreen';
import { useCameraScreen } from './useCameraScreen';

export interface SystemCamera {
  /** Resolves with null when the user cancels; rejects without a camera or the permission to use it. */
  open(options: MediaOptions): Promise<PickedFile[] | null>;
  /** The component that calls this hook has to render this: it may be the app's own camera screen. */
  view: ReactNode;
}

const PhoneCamera = loadable<OwnCameraProps>(async () => (await import('./PhoneCamera')).PhoneCamera, {
  isQuiet: true,
});

const systemCamera: SystemCamera = { open: pickers.openCamera, view: null };

/**
 * Android ends the app behind the system's camera where memory is scarce: photos and half-written texts would be gone.
 * Videos still need the system's camera.
 */
function useOwnCamera(): SystemCamera {
  const { open, view } = useCameraScreen(PhoneCamera);
  const choose = useCallback(
    (options: MediaOptions) =>
      (options.mediaType ?? 'photo') === 'photo' ? open(options) : pickers.openCamera(options),
    [open],
  );
  return { open: choose, view };
}

/** Opens the phone's own camera screen, if the app survives that. */
export const useSystemCamera: () => SystemCamera = deviceInfo.hasLittleMemory
  ? useOwnCamera
  : () => systemCamera;
