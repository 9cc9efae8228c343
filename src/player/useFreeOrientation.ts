import { useEffect, useId } from 'react';
import { OrientationHelper } from '../ui/OrientationHelper';
import { useInView } from '../ui/useInView';

/** The activity that was in front last. */
let newest = '';

/**
 * Lets the learner turn the phone while an activity is in front. Other screens lock it again, so this also runs
 * when the learner comes back from them.
 */
export function useFreeOrientation(isFree = true) {
  const id = useId();
  const isInView = useInView();
  useEffect(() => {
    if (!isFree || !isInView) return;
    newest = id;
    OrientationHelper.unlockOrientations();
  }, [id, isFree, isInView]);
  useEffect(() => {
    if (!isFree) return;
    return () => {
      // This runs only after the closing animation: by then, another activity may be in front.
      if (newest === id) OrientationHelper.lockToOrientation(OrientationHelper.OrientationStates.PORTRAIT);
    };
  }, [id, isFree]);
}
