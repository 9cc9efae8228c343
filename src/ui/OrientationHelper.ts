import { DeviceHelper } from '../core/device/DeviceHelper';
import { type OrientationLockName, orientation } from '../platform/orientation';

const OrientationStates = {
  LANDSCAPE: 'LANDSCAPE',
  PORTRAIT: 'PORTRAIT',
  PORTRAIT_UPSIDEDOWN: 'PORTRAITUPSIDEDOWN',
  UNKNOWN: 'UNKNOWN',
  LANDSCAPE_LEFT: 'LANDSCAPE-LEFT',
  LANDSCAPE_RIGHT: 'LANDSCAPE-RIGHT',
} as const;

export type OrientationState = (typeof OrientationStates)[keyof typeof OrientationStates];
export type OrientationListener = (orientation: OrientationState) => void;

const locks: Partial<Record<OrientationState, OrientationLockName>> = {
  LANDSCAPE: 'LANDSCAPE',
  PORTRAIT: 'PORTRAIT',
  PORTRAITUPSIDEDOWN: 'PORTRAIT',
  'LANDSCAPE-LEFT': 'LANDSCAPE-LEFT',
  'LANDSCAPE-RIGHT': 'LANDSCAPE-RIGHT',
};

// Read at the app's start: later the device may have been turned.
const initial = orientation.current();
const subscriptions = new Map<OrientationListener, () => void>();
let last: Promise<unknown> = Promise.resolve();
let lockCount = 0;

/** Runs lock changes one after another: each takes a moment, and the last one requested has to win. */
const inTurn = (step: () => Promise<unknown>) => {
  last = last.then(step, step);
};

/** Locks the screen's orientation, unlocks it, and notifies screens when it changes. */
export const OrientationHelper = {
  OrientationStates,
  /** How the camera reports the device's orientation with a picture. */
  DeviceOrientationStates: { PORTRAIT: 1, PORTRAIT_UPSIDEDOWN: 2, LANDSCAPE_LEFT: 3, LANDSCAPE_RIGHT: 4 },

  lockToOrientation(wanted: OrientationState, skipOnTablets = true) {
    const lock = locks[wanted];
    if (!lock || (skipOnTablets && DeviceHelper.isTablet())) return;
    lockCount += 1;
    inTurn(() => orientation.lock(lock));
  },

  /** As `lockToOrientation`. The returned function ends that lock, unless another screen has set its own by then. */
  holdOrientation(wanted: OrientationState, skipOnTablets?: boolean) {
    OrientationHelper.lockToOrientation(wanted, skipOnTablets);
    const own = lockCount;
    return () => {
      if (own === lockCount) OrientationHelper.unlockOrientations();
    };
  },

  unlockOrientations() {
    inTurn(() => orientation.unlock());
  },

  /** Turns the screen back to the orientation from the app's start, then unlocks it. */
  resetOrientations() {
    OrientationHelper.lockToOrientation(initial, false);
    OrientationHelper.unlockOrientations();
  },

  getOrientation(callback?: (result: { orientation: OrientationState; err: null }) => void) {
    callback?.({ orientation: orientation.current(), err: null });
  },

  getInitialOrientation: (): OrientationState => initial,

  /**
   * The second argument has no effect: listeners always get the orientation of the interface, not that of the
   * device.
   */
  addOrientationListener(listener: OrientationListener, _isDeviceOrientation = false) {
    subscriptions.get(listener)?.();
    subscriptions.set(listener, orientation.subscribe(listener));
  },

  removeOrientationListener(listener: OrientationListener, _isDeviceOrientation = false) {
    subscriptions.get(listener)?.();
    subscriptions.delete(listener);
  },
};
