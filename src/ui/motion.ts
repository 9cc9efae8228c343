import { AccessibilityInfo } from 'react-native';
import { deviceInfo } from '../platform/device';

let isReduced: boolean | undefined;

function watch() {
  isReduced = false;
  const set = (reduced: boolean) => {
    isReduced = reduced;
  };
  AccessibilityInfo.isReduceMotionEnabled().then(set, () => undefined);
  AccessibilityInfo.addEventListener('reduceMotionChanged', set);
}

/** The duration of an animation: 0 for people who have asked their system for less motion. */
export function motionDuration(milliseconds: number): number {
  if (isReduced === undefined) watch();
  return isReduced ? 0 : milliseconds;
}

/** Browsers have no native driver, and would log a warning at every animation that asks for it. */
export const hasNativeDriver = !deviceInfo.isBrowser;
