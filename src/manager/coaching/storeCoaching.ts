import { dayjs } from '../../core/dates/dayjs';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { creatingOnce } from '../../core/requests/creatingOnce';
import { CoachingAPIHelper, type CoachingRecord, type CoachingSession } from '../CoachingAPIHelper';
import { orNothing } from './orNothing';

const texts = ['coachingTextFeedback', 'coachingStrength', 'coachingOpportunity'] as const;

/** How many minutes the clocks of a server and a device may be apart. */
const CLOCK_GAP = 10;

const createOnce = creatingOnce();
/** What the last try has sent, by the two people. */
const tries = new Map<string, { wanted: CoachingSession; since: Date }>();
/** Those that the coach knows of: what is written now is none of them. */
const known = new Set<number>();

/** Skills, modules and files follow with the next request: what has some is no creation that was cut short. */
const isBare = ({ skillMapping, moduleMapping, attachments, mappingMetricIds }: CoachingRecord) =>
  [skillMapping, moduleMapping, attachments, mappingMetricIds].every((list) => !list?.length);

/** What the last try has created, also when the coach has changed the texts since. */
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
