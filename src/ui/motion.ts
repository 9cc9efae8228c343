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

/** How long a movement takes: no time at all for people who asked their system for less of it. */
export function motionDuration(milliseconds: number): number {
  if (isReduced === undefined) watch();
  return isReduced ? 0 : milliseconds;
}

/** A browser has no native driver and says so at every animation. */
export const hasNativeDriver = !deviceInfo.isBrowser;
