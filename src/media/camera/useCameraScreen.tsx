import { type ComponentType, useCallback, useState } from 'react';
import type { MediaOptions, PickedFile } from '../../platform/pickers';
import type { OwnCameraProps } from './CameraScreen';
import type { SystemCamera } from './useSystemCamera';

interface Request {
  options: MediaOptions;
  resolve: (files: PickedFile[] | null) => void;
  reject: (error: unknown) => void;
}

/** Takes photos and videos on a screen of the app. */
export function useCameraScreen(Screen: ComponentType<OwnCameraProps>): SystemCamera {
  const [request, setRequest] = useState<Request | null>(null);
  const open = useCallback(
    (options: MediaOptions) =>
      new Promise<PickedFile[] | null>((resolve, reject) => setRequest({ options, resolve, reject })),
    [],
  );
  const view = request && (
    <Screen
      options={request.options}
      onEnd={(file) => {
        setRequest(null);
        request.resolve(file && [file]);
      }}
      onError={(error) => {
        setRequest(null);
        request.reject(error);
      }}
    />
  );
  return { open, view };
}
