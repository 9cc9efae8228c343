import { Dimensions } from 'react-native';

export type OrientationName = 'PORTRAIT' | 'LANDSCAPE';
export type OrientationLockName = OrientationName | 'LANDSCAPE-LEFT' | 'LANDSCAPE-RIGHT';

export interface OrientationService {
  current(): OrientationName;
  /** False where the system does not allow it, as in most browsers. */
  lock(orientation: OrientationLockName): Promise<boolean>;
  unlock(): Promise<boolean>;
  /** Hears each turn of the interface; the result ends it. */
  subscribe(listener: (orientation: OrientationName) => void): () => void;
}

const lockNames = {
  PORTRAIT: 'PORTRAIT_UP',
  LANDSCAPE: 'LANDSCAPE',
  'LANDSCAPE-LEFT': 'LANDSCAPE_LEFT',
  'LANDSCAPE-RIGHT': 'LANDSCAPE_RIGHT',
} as const;

function current(): OrientationName {
  const { width, height } = Dimensions.get('window');
  return width > height ? 'LANDSCAPE' : 'PORTRAIT';
}

export const orientation: OrientationService = {
  current,
  lock: async (wanted) => {
    try {
      const { lockAsync, OrientationLock } = await import('expo-screen-orientation');
      await lockAsync(OrientationLock[lockNames[wanted]]);
      return true;
    } catch {
      return false;
    }
  },
  unlock: async () => {
    try {
      await (await import('expo-screen-orientation')).unlockAsync();
      return true;
    } catch {
      return false;
    }
  },
  subscribe: (listener) => {
    let last = current();
    const subscription = Dimensions.addEventListener('change', () => {
      const now = current();
      if (now === last) return;
      last = now;
      listener(now);
    });
    return () => subscription.remove();
  },
};
