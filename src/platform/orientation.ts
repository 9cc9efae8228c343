import { Dimensions } from 'react-native';
import { orientationLock } from './orientationLock';

type OrientationName = 'PORTRAIT' | 'LANDSCAPE';
export type OrientationLockName = OrientationName | 'LANDSCAPE-LEFT' | 'LANDSCAPE-RIGHT';

interface OrientationService {
  current(): OrientationName;
  /** False where the system does not allow it, as in most browsers. */
  lock(orientation: OrientationLockName): Promise<boolean>;
  unlock(): Promise<boolean>;
  /** Calls the listener when the app's screen turns. Returns a function that unsubscribes. */
  subscribe(listener: (orientation: OrientationName) => void): () => void;
}

function current(): OrientationName {
  const { width, height } = Dimensions.get('window');
  return width > height ? 'LANDSCAPE' : 'PORTRAIT';
}

const hasWorked = (turn: Promise<void>) =>
  turn.then(
    () => true,
    () => false,
  );

export const orientation: OrientationService = {
  current,
  lock: (wanted) => hasWorked(orientationLock.lock(wanted)),
  unlock: () => hasWorked(orientationLock.unlock()),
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
