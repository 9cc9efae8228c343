import type { OrientationLockName } from './orientation';

const names = {
  PORTRAIT: 'portrait-primary',
  LANDSCAPE: 'landscape',
  'LANDSCAPE-LEFT': 'landscape-primary',
  'LANDSCAPE-RIGHT': 'landscape-secondary',
} as const;

// Some browsers lack `lock`, so TypeScript's own types don't have it.
type Turnable = ScreenOrientation & { lock(name: string): Promise<void> };

export const orientationLock = {
  lock: async (wanted: OrientationLockName) => (screen.orientation as Turnable).lock(names[wanted]),
  unlock: async () => screen.orientation.unlock(),
};
