import { BrowserCamera } from './BrowserCamera';
import { useCameraScreen } from './useCameraScreen';
import type { SystemCamera } from './useSystemCamera';

/** Uses `BrowserCamera`: browsers have no camera screen, and a file field on a computer opens folders. */
export const useSystemCamera = (): SystemCamera => useCameraScreen(BrowserCamera);
