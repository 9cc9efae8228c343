import { AppHelper } from '../core/AppHelper';
import { fireRefreshEvents } from '../core/events/refreshEvents';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { readRecords } from '../core/lib/readValues';
import { showSnackbar } from '../core/notices';
import { hasReply, isFault, isNo } from '../core/requests/failures';
import { throwIfRefused } from '../core/requests/throwIfRefused';
import { session } from '../core/session/session';
import { StorageHelper } from '../core/storage/StorageHelper';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../core/theme/constants';
import { logFailure } from '../models/logFailure';

/** The result of one assessment; each kind of assessment adds its own fields. */
export interface AssessmentResult {
  /** Identifies the assessment: the same skill can be assessed again. */
  id: string;
  skillId: number;
}

type Kept<Result> = Result & {
  owner: string;
  /** An earlier request got no clear reply: the server may have the result already. */
  mayBeTaken?: boolean;
  /** How often the server has answered this result with an internal error. */
  faults?: number;
  /** The learner is taking a new assessment of this skill: the old result must not be sent in between. */
  isPassedOver?: boolean;
};

const MAX_FAULTS = 5;

type Outcome<Reply> =
  { state: 'taken'; reply: Reply | null } | { state: 'waiting' | 'refused'; failure: unknown };

const namePerson = () => {
  const { userName, dbPointer } = AppHelper.getAppUser();
  return `${dbPointer} ${userName}`;
};
/** Another organisation's server may know people of the same names. */
const nameOwner = () => `${namePerson()} ${AppHelper.getServerOrigin()}`;

function showOutcome({ state }: Outcome<unknown>) {
  const { assessmentCompleted, resultKept, resultRefused } = CurrentLanguage.Language.mySkills;
  const { SUCCESS, WARNING } = CurrentTheme.Theme;
  if (state === 'taken') showSnackbar({ text: assessmentCompleted, backgroundColor: SUCCESS });
  else {
    const text = state === 'waiting' ? resultKept : resultRefused;
    showSnackbar({ text, backgroundColor: WARNING, duration: SNACKBAR_DURATION });
  }
}

/**
 * Hands in the results of one kind of assessment. Each result stays on the device until the server has it, so
 * that nobody has to repeat a test. `isTaken` asks the server whether it has such a result already.
 */
export function unsentResults<Result extends AssessmentResult, Reply>(
  storageKey: string,
  send: (result: Result, more: { suppressEvents: boolean }) => Promise<Reply>,
  isTaken: (result: Result) => Promise<boolean>,
) {
  /** Ids of the results that the server has taken since the app was started. */
  const takenIds = new Set<string>();
  /** The last user found to have no unsent results, which saves reading the storage again. */
  let ownerWithoutResults = '';
  let lastTurn: Promise<unknown> = Promise.resolve();
  /** The session in which `sendAgain` is at work. In an ended one, it may never finish. */
  let sendingIn: AbortSignal | null = null;

  /** Runs one task at a time: two at once would overwrite each other's changes to the stored list. */
  const inTurn = <Answer>(work: () => Promise<Answer>): Promise<Answer> => {
    const end = session.getSessionEnd();
    const never = new Promise<Answer>(() => undefined);
    const turn = lastTurn.then(() => (end.aborted ? never : work()));
    // Requests of an ended session never settle. The next task then starts when the session ends.
    lastTurn = new Promise<void>((goOn) => {
      const next = () => {
        end.removeEventListener('abort', next);
        goOn();
      };
      end.addEventListener('abort', next);
      turn.then(next, next);
    });
    return turn;
  };

  const readAll = async () => {
    const person = namePerson();
    const all = readRecords<Kept<Result>>(await StorageHelper.getItemOrNull(storageKey));
    // Earlier versions stored no server.
    return all.map((one) => (one.owner === person ? { ...one, owner: nameOwner() } : one));
  };
  const readOwn = async () => {
    const owner = nameOwner();
    const own = (await readAll()).filter((one) => one.owner === owner);
    ownerWithoutResults = own.length === 0 ? owner : '';
    return own;
  };
  /** Replaces the stored result of the skill by `successor`, or removes it. */
  const put = async ({ owner, skillId }: Kept<Result>, successor?: Kept<Result>) => {
    const others = (await readAll()).filter((one) => one.owner !== owner || one.skillId !== skillId);
    if (successor) ownerWithoutResults = '';
    await StorageHelper.setItemPromise(storageKey, successor ? [...others, successor] : others).catch(
      (failure) => logFailure('unsentResults', failure),
    );
  };

  const attempt = async (kept: Kept<Result>, isAgain: boolean): Promise<Outcome<Reply>> => {
    try {
      const reply = await send(kept, { suppressEvents: isAgain });
      throwIfRefused(reply);
      return { state: 'taken', reply };
    } catch (failure) {
      if (!isAgain || !isNo(failure)) throw failure;
      // The refusal may only mean that the server took an earlier try, whose reply got lost.
      const isHeld = kept.mayBeTaken && (await isTaken(kept));
      return isHeld ? { state: 'taken', reply: null } : { state: 'refused', failure };
    }
  };
  const deliver = async (kept: Kept<Result>, isAgain: boolean): Promise<Outcome<Reply>> => {
    let outcome: Outcome<Reply>;
    try {
      outcome = await attempt(kept, isAgain);
    } catch (failure) {
      Object.assign(kept, {
        mayBeTaken: kept.mayBeTaken || !isNo(failure),
        faults: (kept.faults ?? 0) + Number(isFault(failure)),
      });
      await put(kept, kept);
      return { state: 'waiting', failure };
    }
    if (outcome.state === 'taken') takenIds.add(kept.id);
    await put(kept);
    return outcome;
  };
  /** No screen waits for this reply, so the lists of skills are notified. */
  const deliverLate = async (kept: Kept<Result>) => {
    const outcome = await deliver(kept, true);
    if (outcome.state === 'taken') {
      fireRefreshEvents('ratedSkills');
    }
    return outcome;
  };

  return {
    /** If the server doesn't take the result, shows a message and rejects. It may be handed in again. */
    handIn: (result: Result): Promise<Reply | null> =>
      inTurn(async () => {
        if (takenIds.has(result.id)) return null;
        const earlier = (await readOwn()).find(({ id }) => id === result.id);
        const kept = earlier ?? { ...result, owner: nameOwner() };
        // Store the result first: the app may be closed before the server replies.
        if (!earlier) await put(kept, { ...kept, mayBeTaken: true });
        const outcome = await deliver(kept, earlier !== undefined);
        if (outcome.state === 'taken') return outcome.reply;
        showOutcome(outcome);
        throw outcome.failure;
      }),

    /**
     * Whether the learner needs no new assessment of the skill, because an earlier result was taken just now
     * or still waits to be sent. A result that the server keeps failing on doesn't count: it would block the
     * skill for good.
     */
    settle: (skillId: number): Promise<boolean> =>
      inTurn(async () => {
        const kept = (await readOwn()).find((one) => one.skillId === skillId);
        if (!kept) return false;
        const outcome = await deliverLate(kept);
        if (outcome.state === 'waiting' && (kept.faults ?? 0) >= MAX_FAULTS) {
          await put(kept, { ...kept, isPassedOver: true });
          return false;
        }
        if (outcome.state !== 'refused') showOutcome(outcome);
        return outcome.state !== 'refused';
      }),

    /**
     * Sends what is still stored, until a result gets no reply: a new result would have to wait for all the others.
     * Only results that the server refuses for good show a message.
     */
    sendAgain: async (): Promise<void> => {
      const end = session.getSessionEnd();
      if (!session.getOnlineStatus() || ownerWithoutResults === nameOwner() || sendingIn === end) return;
      sendingIn = end;
      try {
        await inTurn(async () => {
          for (const kept of await readOwn()) {
            if (kept.isPassedOver) continue;
            const outcome = await deliverLate(kept);
            if (outcome.state === 'refused') showOutcome(outcome);
            if (outcome.state === 'waiting' && !hasReply(outcome.failure)) return;
          }
        });
      } finally {
        if (sendingIn === end) sendingIn = null;
      }
    },
  };
}

export type UnsentResults = Pick<ReturnType<typeof unsentResults>, 'sendAgain'>;
