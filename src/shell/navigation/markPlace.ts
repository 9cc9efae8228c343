import { navigationRef } from './navigationRef';

const whereabouts = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined);

/** The answer tells later whether the learner is still on the same screen, and so still waits for something. */
export function markPlace(): () => boolean {
  const start = whereabouts();
  return () => whereabouts() === start;
}
