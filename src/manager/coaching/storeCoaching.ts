import { MethodTypes } from '../../core/requests/AjaxCaller';
import { CoachingAPIHelper, type CoachingRecord, type CoachingSession } from '../CoachingAPIHelper';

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
    const created = await CoachingAPIHelper.addCoachingToLearner(session, MethodTypes.POST);
    const { coachingId } = created;
    if (!coachingId) throw new Error('The coaching was not created');
    held = { ...created, session: { ...session, ...created.session, coachingId } };
    onCreated(held);
  }
  const { coachingId, session } = held;
  const whole = { ...held, ...contentOf(coachingId), session: { ...session, ...entered } };
  const reply = await CoachingAPIHelper.addCoachingToLearner(whole, MethodTypes.PUT);
  if (!reply) throw new Error('The coaching was not stored');
  return coachingId;
}
