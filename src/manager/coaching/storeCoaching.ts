import { isOfThisHour } from '../../core/dates/isOfThisHour';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { creatingOnce } from '../../core/requests/creatingOnce';
import { CoachingAPIHelper, type CoachingRecord, type CoachingSession } from '../CoachingAPIHelper';

const texts = ['coachingTextFeedback', 'coachingStrength', 'coachingOpportunity'] as const;

const createOnce = creatingOnce();
/** Those that the coach knows of: what is written now is none of them. */
const known = new Set<number>();

/** What the same coach has just written to the same person. */
async function findCoaching(wanted: CoachingSession): Promise<CoachingRecord | undefined> {
  const { coachUserId, coacheeUserId, isPublished } = wanted;
  const all = await CoachingAPIHelper.getCoachingHistory(coachUserId, coacheeUserId, !isPublished);
  const found = all.find(
    (one) =>
      !known.has(one.coachingId) &&
      isOfThisHour(one.coachingDate) &&
      texts.every((text) => (one[text] ?? '') === (wanted[text] ?? '')),
  );
  return found && CoachingAPIHelper.getCoachingDetails(found.coachingId);
}

interface CoachingToStore {
  /** Saved before, or created by an earlier try: it is not created again. */
  held: CoachingRecord | null;
  /** Who coaches whom. */
  people: CoachingSession;
  /** Goes out with the creation alone. */
  atCreation?: Partial<CoachingSession>;
  /** What the coach has entered, as it is now. */
  entered: Partial<CoachingSession>;
  /** Skills, modules and files. */
  contentOf: (coachingId: number) => Partial<CoachingRecord>;
  onCreated: (coaching: CoachingRecord) => void;
}

/** Creates a coaching where there is none yet, and stores it whole; gives its id. */
export async function storeCoaching(coaching: CoachingToStore): Promise<number> {
  const { people, atCreation, entered, contentOf, onCreated } = coaching;
  let { held } = coaching;
  if (!held) {
    const session = { ...people, ...atCreation, ...entered };
    const created = await createOnce(
      `${people.coachUserId} ${people.coacheeUserId}`,
      () => CoachingAPIHelper.addCoachingToLearner(session, MethodTypes.POST),
      () => findCoaching(session),
    );
    const { coachingId } = created;
    if (!coachingId) throw new Error('The coaching was not created');
    known.add(coachingId);
    held = { ...created, session: { ...session, ...created.session, coachingId } };
    onCreated(held);
  }
  const { coachingId, session } = held;
  const whole = { ...held, ...contentOf(coachingId), session: { ...session, ...entered } };
  const reply = await CoachingAPIHelper.addCoachingToLearner(whole, MethodTypes.PUT);
  if (!reply) throw new Error('The coaching was not stored');
  return coachingId;
}
