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
  // A closed screen may still be finishing its photo when the next one opens: leave that one open.
  const close = () => setRequest((current) => (current === request ? null : current));
  const view = request && (
    <Screen
      options={request.options}
      onEnd={(file) => {
        close();
        request.resolve(file && [file]);
      }}
      onError={(error) => {
        close();
        request.reject(error);
      }}
    />
  );
  return { open, view };
}
