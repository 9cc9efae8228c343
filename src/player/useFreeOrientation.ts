import { useEffect } from 'react';
import { OrientationHelper } from '../ui/OrientationHelper';

/** Lets the learner turn the phone while an activity is open. All other screens stay upright. */
export function useFreeOrientation() {
  useEffect(() => {
    OrientationHelper.unlockOrientations();
    return () => OrientationHelper.lockToOrientation(OrientationHelper.OrientationStates.PORTRAIT);
  }, []);
}
