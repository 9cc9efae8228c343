import { navigationRef } from './navigationRef';

const whereabouts = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined);

/** Remembers the current screen. The returned function checks whether the learner is still there. */
export function markPlace(): () => boolean {
  const start = whereabouts();
  return () => whereabouts() === start;
}
