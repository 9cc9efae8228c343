import { dayjs } from '../../core/dates/dayjs';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { creatingOnce } from '../../core/requests/creatingOnce';
import { CoachingAPIHelper, type CoachingRecord, type CoachingSession } from '../CoachingAPIHelper';
import { orNothing } from './orNothing';

const texts = ['coachingTextFeedback', 'coachingStrength', 'coachingOpportunity'] as const;

/** How far the clocks of server and device may differ, in minutes. */
const CLOCK_GAP = 10;

const createOnce = creatingOnce();
/** What the last try to create a coaching has sent, by the ids of coach and coachee. */
const tries = new Map<string, { wanted: CoachingSession; since: Date }>();
/** Ids of coachings that were stored from here: a new coaching can't be one of them. */
const known = new Set<number>();

/** Skills, modules and files are sent after the creation: a coaching that has some wasn't interrupted. */
const isBare = ({ skillMapping, moduleMapping, attachments, mappingMetricIds }: CoachingRecord) =>
  [skillMapping, moduleMapping, attachments, mappingMetricIds].every((list) => !list?.length);

/** Finds the coaching that the last try has created, if only its reply was lost. */
async function findCoaching(pair: string): Promise<CoachingRecord | undefined> {
  const { wanted, since } = tries.get(pair)!;
  const { coachUserId, coacheeUserId, isPublished } = wanted;
  const history = CoachingAPIHelper.getCoachingHistory(coachUserId, coacheeUserId, !isPublished);
  const all = await orNothing(history, []);
  const earliest = dayjs(since).subtract(CLOCK_GAP, 'minute');
  const candidates = all.filter(
    (one) =>
      !known.has(one.coachingId) &&
      dayjs.utc(one.coachingDate).isAfter(earliest) &&
      texts.every((text) => (one[text] ?? '') === (wanted[text] ?? '')),
  );
  for (const { coachingId } of candidates) {
    const coaching = await CoachingAPIHelper.getCoachingDetails(coachingId);
    if (isBare(coaching)) return coaching;
  }
}

interface CoachingToStore {
  /** The coaching if it already exists, perhaps from an earlier try: then it isn't created again. */
  held: CoachingRecord | null;
  /** Who coaches whom. */
  people: CoachingSession;
  /** Only sent when the coaching is created. */
  atCreation?: Partial<CoachingSession>;
  /** The coach's current input. */
  entered: Partial<CoachingSession>;
  /** Skills, modules and files. */
  contentOf: (coachingId: number) => Partial<CoachingRecord>;
  onCreated: (coaching: CoachingRecord) => void;
}

/** Creates the coaching if it doesn't exist yet, then stores all of it. Resolves with its id. */
export async function storeCoaching(coaching: CoachingToStore): Promise<number> {
  const { people, atCreation, entered, contentOf, onCreated } = coaching;
  let { held } = coaching;
  if (!held) {
    const session = { ...people, ...atCreation, ...entered };
    const pair = `${people.coachUserId} ${people.coacheeUserId}`;
    const created = await createOnce(
      pair,
      () => {
        tries.set(pair, { wanted: session, since: new Date() });
        return CoachingAPIHelper.addCoachingToLearner(session, MethodTypes.POST);
      },
      () => findCoaching(pair),
    );
    const { coachingId } = created;
    if (!coachingId) throw new Error('The coaching was not created');
    held = { ...created, session: { ...session, ...created.session, coachingId } };
    onCreated(held);
  }
  const { coachingId, session } = held;
  known.add(coachingId);
  const whole = { ...held, ...contentOf(coachingId), session: { ...session, ...entered } };
  const reply = await CoachingAPIHelper.addCoachingToLearner(whole, MethodTypes.PUT);
  if (!reply) throw new Error('The coaching was not stored');
  return coachingId;
}
