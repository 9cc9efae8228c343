import { lockAsync, OrientationLock, unlockAsync } from 'expo-screen-orientation';
import type { OrientationLockName } from './orientation';

const names = {
  PORTRAIT: 'PORTRAIT_UP',
  LANDSCAPE: 'LANDSCAPE',
  'LANDSCAPE-LEFT': 'LANDSCAPE_LEFT',
  'LANDSCAPE-RIGHT': 'LANDSCAPE_RIGHT',
} as const;

/** Both reject where the system does not allow it. */
export const orientationLock = {
  lock: (wanted: OrientationLockName): Promise<void> => lockAsync(OrientationLock[names[wanted]]),
  unlock: (): Promise<void> => unlockAsync(),
};
