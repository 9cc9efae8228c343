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

// The start is over by the time somebody asks.
const initial = orientation.current();
const subscriptions = new Map<OrientationListener, () => void>();
let last: Promise<unknown> = Promise.resolve();

/** Locks take a moment: the one asked for last has to be the one that stays. */
const inTurn = (step: () => Promise<unknown>) => {
  last = last.then(step, step);
};

/** Through this, screens lock, free and follow the orientation of the screen. */
export const OrientationHelper = {
  OrientationStates,
  /** How the camera reports the device's orientation with a picture. */
  DeviceOrientationStates: { PORTRAIT: 1, PORTRAIT_UPSIDEDOWN: 2, LANDSCAPE_LEFT: 3, LANDSCAPE_RIGHT: 4 },

  lockToOrientation(wanted: OrientationState, skipOnTablets = true) {
    const lock = locks[wanted];
    if (!lock || (skipOnTablets && DeviceHelper.isTablet())) return;
    inTurn(() => orientation.lock(lock));
  },

  unlockOrientations() {
    inTurn(() => orientation.unlock());
  },

  /** Turns the screen back to where the app started and leaves it free. */
  resetOrientations() {
    OrientationHelper.lockToOrientation(initial, false);
    OrientationHelper.unlockOrientations();
  },

  getOrientation(callback?: (result: { orientation: OrientationState; err: null }) => void) {
    callback?.({ orientation: orientation.current(), err: null });
  },

  getInitialOrientation: (): OrientationState => initial,

  /** The second argument asks for the device's own orientation, which follows the interface's here. */
  addOrientationListener(listener: OrientationListener, _isDeviceOrientation = false) {
    subscriptions.get(listener)?.();
    subscriptions.set(listener, orientation.subscribe(listener));
  },

  removeOrientationListener(listener: OrientationListener, _isDeviceOrientation = false) {
    subscriptions.get(listener)?.();
    subscriptions.delete(listener);
  },
};
