import { useEffect } from 'react';
import { OrientationHelper } from '../ui/OrientationHelper';

/** Phones are held upright everywhere else. */
export function useFreeOrientation() {
  useEffect(() => {
    OrientationHelper.unlockOrientations();
    return () => OrientationHelper.lockToOrientation(OrientationHelper.OrientationStates.PORTRAIT);
  }, []);
}
