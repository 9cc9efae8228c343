import { useEffect, useState } from 'react';
import { OrientationHelper, type OrientationState } from './OrientationHelper';

const { LANDSCAPE, PORTRAIT } = OrientationHelper.OrientationStates;

/** The current orientation, kept up to date. Until the first change it is the one from the app's start. */
export function useOrientationHelper(isDeviceOrientation = false) {
  const [orientation, setOrientation] = useState<OrientationState>(OrientationHelper.getInitialOrientation);
  useEffect(() => {
    const follow = (next: OrientationState) => setOrientation(next);
    OrientationHelper.addOrientationListener(follow, isDeviceOrientation);
    return () => OrientationHelper.removeOrientationListener(follow, isDeviceOrientation);
  }, [isDeviceOrientation]);
  return { orientation, isLandscape: orientation === LANDSCAPE, isPortrait: orientation === PORTRAIT };
}
