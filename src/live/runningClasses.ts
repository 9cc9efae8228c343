import { isSameId } from '../core/lib/isSameId';
import type { LearnerModule } from '../models/module/LearnerModule';
import type { LiveSession } from './LiveClassHelper';

/** The `entityType` of classroom sessions. */
const ILT = 1;

interface ClassRow {
  lessonId?: unknown;
  moduleId?: unknown;
}

/** A session is announced by the id of its lesson or, for the newer kind, of its module. */
export const isClassOfSession = ({ lessonId, moduleId }: ClassRow, session: LiveSession) =>
  isSameId(session.liveSessionId, lessonId) ||
  (session.isLiveV2 === true && isSameId(session.liveSessionId, moduleId));

export const isSameSession = (first: LiveSession, second: LiveSession) =>
  isSameId(first.liveSessionId, second.liveSessionId);

export const isClassroomSession = ({ entityType }: LiveSession) => entityType === ILT;

/** The class that the learner is asked to join: that of the newest session, or the only one there is. */
export const findClassToJoin = (classes: LearnerModule[], session: LiveSession | undefined) =>
  (session && classes.find((one) => isClassOfSession(one, session))) ??
  (classes.length === 1 ? classes[0] : undefined);
