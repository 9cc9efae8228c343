import { useEffect } from 'react';
import { brightness } from '../../../platform/brightness';
import { useFreeOrientation } from '../../useFreeOrientation';

/**
 * During a proctored quiz, the screen stays upright, and bright enough to light the learner's face. In other
 * quizzes, the screen may turn.
 */
export function useProctoredDevice(isWatched: boolean) {
  useFreeOrientation(!isWatched);
  useEffect(() => {
    if (!isWatched) return;
    const before = brightness.get();
    void before.then(() => brightness.set(1));
    return () => void before.then(brightness.restore);
  }, [isWatched]);
}
