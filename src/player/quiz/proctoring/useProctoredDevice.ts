import { useEffect } from 'react';
import { brightness } from '../../../platform/brightness';
import { OrientationHelper } from '../../../ui/OrientationHelper';

/**
 * During a proctored quiz, the screen stays upright, and bright enough to light the learner's face. In other
 * quizzes, the screen may turn.
 */
export function useProctoredDevice(isWatched: boolean) {
  useEffect(() => {
    if (!isWatched) {
      OrientationHelper.unlockOrientations();
      return () => OrientationHelper.lockToOrientation(OrientationHelper.OrientationStates.PORTRAIT);
    }
    const before = brightness.get();
    void before.then(() => brightness.set(1));
    return () => void before.then(brightness.restore);
  }, [isWatched]);
}
