import { useState } from 'react';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { useScreenInFront } from './useScreenInFront';

/**
 * Whether the open box around a component is shown; re-renders when that changes. An open box stays over the next
 * screen, but Android takes it away with its own.
 */
export function useIsBoxShown(): boolean {
  const isInFront = useScreenInFront();
  const [wasInFront, setWasInFront] = useState(isInFront);
  if (isInFront && !wasInFront) setWasInFront(true);
  // Even on Android, a box that opens while its screen is covered is above everything.
  return isInFront || !wasInFront || !PlatformHelper.isAndroidApp();
}
