import { LiveClassHelper, type LiveSession } from './LiveClassHelper';
import { isSameSession } from './runningClasses';

/** Whether a class is still running once these have ended: they may still be among the active ones. */
export const isClassLeft = (ended: LiveSession[]): boolean =>
  LiveClassHelper.getAllActiveSessions().some((session) => !ended.some((one) => isSameSession(one, session)));
