import { useEffect } from 'react';
import { brightness } from '../../../platform/brightness';
import { OrientationHelper } from '../../../ui/OrientationHelper';

/** A watched learner holds the phone upright, with the screen lighting the face; everybody else holds it as they like. */
export function useProctoredDevice(isWatched: boolean) {
  useEffect(() => {
    if (!isWatched) {
      OrientationHelper.unlockOrientations();
      return () => OrientationHelper.lockToOrientation(OrientationHelper.OrientationStates.PORTRAIT);
    }
    const before = brightness.get();
    void before.then(() => brightness.set(1));
    return () => void before.then((value) => value !== null && brightness.set(value));
  }, [isWatched]);
}
