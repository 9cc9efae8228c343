import { readList } from '../../core/lib/readValues';
import { rememberOwnWrite, replaceOld, withOwnWrites } from '../../core/requests/ownWrites';
import {
  CoachingAPIHelper,
  type CoachingReason,
  type CoachingRecord,
  type CoachingSession,
} from '../CoachingAPIHelper';

const placeOf = (coachingId: number) => `coaching ${coachingId}`;

/** A saved coaching, with changes made on this device moments ago, which the server may not show yet. */
export async function readCoaching(coachingId: number): Promise<CoachingRecord> {
  const coaching = await CoachingAPIHelper.getCoachingDetails(coachingId);
  if (!coaching.session) throw new Error('The reply is no coaching');
  return withOwnWrites(placeOf(coachingId), coaching);
}

const keysOf = <Item>(list: Item[] | null | undefined, keyOf: (item: Item) => unknown) =>
  list ? readList<Item>(list).map(keyOf).sort().join() : undefined;

/** What the learner reads and learns. Lists of coachings leave out some of it. */
const contentOf = ({ session, attachments, moduleMapping, skillMapping }: CoachingRecord) => [
  session.coachingStrength,
  session.coachingOpportunity,
  session.coachingTextFeedback,
  // Some servers sign a file's address differently in each reply.
  keysOf(attachments, ({ attachmentUrl }) => attachmentUrl?.split('?', 1)[0]),
  keysOf(moduleMapping, ({ moduleId }) => moduleId),
  keysOf(skillMapping, ({ skillId, coachingSkillClassification }) => [skillId, coachingSkillClassification]),
];

/** Whether the coach has changed what the learner has read. */
export function hasChanged(newest: CoachingRecord, read: CoachingRecord): boolean {
  const before = contentOf(read);
  return contentOf(newest).some(
    (part, index) => part !== undefined && (part ?? '') !== (before[index] ?? ''),
  );
}

/** Remembers saved texts until the server shows them. `before` is the coaching before the change. */
export const rememberSavedTexts = (before: CoachingRecord, texts: Partial<CoachingSession>) =>
  rememberOwnWrite<CoachingRecord>(placeOf(before.coachingId), (held) => ({
    ...held,
    session: replaceOld(held.session, before.session, texts),
  }));

/**
 * Remembers that a coaching was accepted, and perhaps completed: if it still seemed open, the learner's
 * progress would be reset again, or people who have completed everything would be locked in. What the coach
 * has changed since has to be accepted again.
 */
export const rememberAcceptedCoaching = (accepted: CoachingRecord, isCompleted = false) =>
  rememberOwnWrite<CoachingRecord>(placeOf(accepted.coachingId), (held) =>
    hasChanged(held, accepted)
      ? held
      : {
          ...held,
          session: { ...held.session, isCoachingAccepted: true, ...(isCompleted && { isCompleted }) },
        },
  );

/** The same for an entry of a list. */
export const withOwnChanges = (session: CoachingSession): CoachingSession =>
  withOwnWrites(placeOf(session.coachingId), { session } as CoachingRecord).session;

export const readReasons = async (): Promise<CoachingReason[]> =>
  readList(await CoachingAPIHelper.getCoachingReasons());
