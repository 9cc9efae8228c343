import { useCallback, useState } from 'react';
import type { MediaOptions, PickedFile } from '../../platform/pickers';
import { BrowserCamera } from './BrowserCamera';
import type { SystemCamera } from './useSystemCamera';

interface Request {
  options: MediaOptions;
  resolve: (files: PickedFile[] | null) => void;
  reject: (error: unknown) => void;
}

/** Uses `BrowserCamera`: browsers have no camera screen, and a file field on a computer opens folders. */
export function useSystemCamera(): SystemCamera {
  const [request, setRequest] = useState<Request | null>(null);
  const open = useCallback(
    (options: MediaOptions) =>
      new Promise<PickedFile[] | null>((resolve, reject) => setRequest({ options, resolve, reject })),
    [],
  );
  const view = request && (
    <BrowserCamera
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
