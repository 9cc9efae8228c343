import { useEffect, useState } from 'react';
import { OrientationHelper, type OrientationState } from './OrientationHelper';

const { LANDSCAPE, PORTRAIT } = OrientationHelper.OrientationStates;

/** The orientation as live state. It starts with that of the app's start. */
export function useOrientationHelper(isDeviceOrientation = false) {
  const [orientation, setOrientation] = useState<OrientationState>(OrientationHelper.getInitialOrientation);
  useEffect(() => {
    // A listener of its own for each use: the state's setter may be registered elsewhere.
    const follow = (next: OrientationState) => setOrientation(next);
    OrientationHelper.addOrientationListener(follow, isDeviceOrientation);
    return () => OrientationHelper.removeOrientationListener(follow, isDeviceOrientation);
  }, [isDeviceOrientation]);
  return { orientation, isLandscape: orientation === LANDSCAPE, isPortrait: orientation === PORTRAIT };
}
