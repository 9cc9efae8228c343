import { AppHelper } from '../core/AppHelper';
import { fireRefreshEvents } from '../core/events/refreshEvents';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { readRecords } from '../core/lib/readValues';
import { showSnackbar } from '../core/notices';
import type { AjaxFailure } from '../core/requests/AjaxCaller';
import { mayHaveArrived } from '../core/requests/creatingOnce';
import { isRefusal } from '../core/requests/isRefusal';
import { refuseNo } from '../core/requests/refuseNo';
import { HTTP_STATUS_CODES } from '../core/requests/statusCodes';
import { session } from '../core/session/session';
import { StorageHelper } from '../core/storage/StorageHelper';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../core/theme/constants';
import { logFailure } from '../models/logFailure';

/** What an assessment has ended with. */
export interface AssessmentResult {
  /** Of this one assessment: a skill can be assessed again. */
  id: string;
  skillId: number;
}

type Kept<Result> = Result & {
  owner: string;
  /** There was no clear answer: the server may have it all the same. */
  mayBeTaken?: boolean;
  /** How often the server has failed over it. */
  faults?: number;
  /** The learner is taking a new assessment, which this one must not disturb. */
  isPassedOver?: boolean;
};

const { OK, INTERNAL_SERVER_ERROR } = HTTP_STATUS_CODES;
const MOST_FAULTS = 5;

const statusOf = (failure: unknown) => (failure as Partial<AjaxFailure> | undefined)?.status ?? 0;

/** The server was there, and has answered with a fault of its own. */
const isFault = (failure: unknown) => statusOf(failure) >= INTERNAL_SERVER_ERROR && !mayHaveArrived(failure);

const isNo = (failure: unknown) => isRefusal(failure) || statusOf(failure) === OK;

type Outcome<Reply> =
  { state: 'taken'; reply: Reply | null } | { state: 'waiting' | 'refused'; failure: unknown };

const nameOwner = () => {
  const { userName, dbPointer } = AppHelper.getAppUser();
  return `${dbPointer} ${userName}`;
};

function say({ state }: Outcome<unknown>) {
  const { assessmentCompleted, resultKept, resultRefused } = CurrentLanguage.Language.mySkills;
  const { SUCCESS, WARNING } = CurrentTheme.Theme;
  if (state === 'taken') showSnackbar({ text: assessmentCompleted, backgroundColor: SUCCESS });
  else {
    const text = state === 'waiting' ? resultKept : resultRefused;
    showSnackbar({ text, backgroundColor: WARNING, duration: SNACKBAR_DURATION });
  }
}

/**
 * Hands in the results of one kind of assessment. Each stays on the device until the server has it, so that nobody
 * has to take a whole test anew. `isTaken` asks whether the server shows such a result already.
 */
export function keptResults<Result extends AssessmentResult, Reply>(
  storageKey: string,
  send: (result: Result, more: { suppressEvents: boolean }) => Promise<Reply>,
  isTaken: (result: Result) => Promise<boolean>,
) {
  /** As far as this run of the app knows. */
  const taken = new Set<string>();
  /** Whose results are known to be all with the server. */
  let ownerWithout = '';
  let lastTurn: Promise<unknown> = Promise.resolve();

  /** One at a time, or two would read the same list and each write its own. */
  const inTurn = <Answer>(work: () => Promise<Answer>): Promise<Answer> => {
    const end = session.getSessionEnd();
    const never = new Promise<Answer>(() => undefined);
    const turn = lastTurn.then(() => (end.aborted ? never : work()));
    // Once its session has ended, a request is never answered.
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

  const readAll = async () => readRecords<Kept<Result>>(await StorageHelper.getItemOrNull(storageKey));
  const readOwn = async () => {
    const owner = nameOwner();
    const own = (await readAll()).filter((one) => one.owner === owner);
    ownerWithout = own.length === 0 ? owner : '';
    return own;
  };
  /** In place of what there was for the skill. */
  const put = async ({ owner, skillId }: Kept<Result>, successor?: Kept<Result>) => {
    const others = (await readAll()).filter((one) => one.owner !== owner || one.skillId !== skillId);
    if (successor) ownerWithout = '';
    await StorageHelper.setItemPromise(storageKey, successor ? [...others, successor] : others).catch(
      (failure) => logFailure('keptResults', failure),
    );
  };

  const attempt = async (kept: Kept<Result>, isAgain: boolean): Promise<Outcome<Reply>> => {
    try {
      const reply = await send(kept, { suppressEvents: isAgain });
      refuseNo(reply);
      return { state: 'taken', reply };
    } catch (failure) {
      if (!isAgain || !isNo(failure)) throw failure;
      // An earlier try may have arrived, though its answer has not.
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
    if (outcome.state === 'taken') taken.add(kept.id);
    await put(kept);
    return outcome;
  };
  /** Where nobody waits for the reply, the lists hear of it. */
  const deliverLate = async (kept: Kept<Result>) => {
    const outcome = await deliver(kept, true);
    if (outcome.state === 'taken') {
      fireRefreshEvents('ratedSkills');
    }
    return outcome;
  };

  return {
    /** Rejects, and says so, when the server has not taken it. The same one may be handed in again. */
    handIn: (result: Result): Promise<Reply | null> =>
      inTurn(async () => {
        if (taken.has(result.id)) return null;
        const earlier = (await readOwn()).find(({ id }) => id === result.id);
        const kept = earlier ?? { ...result, owner: nameOwner() };
        // The app may end before there is an answer.
        if (!earlier) await put(kept, { ...kept, mayBeTaken: true });
        const outcome = await deliver(kept, earlier !== undefined);
        if (outcome.state === 'taken') return outcome.reply;
        say(outcome);
        throw outcome.failure;
      }),

    /**
     * Whether an earlier assessment of the skill stands in for a new one: it was taken now, or still waits. One that
     * the server fails over each time bars nobody from the skill.
     */
    settle: (skillId: number): Promise<boolean> =>
      inTurn(async () => {
        const kept = (await readOwn()).find((one) => one.skillId === skillId);
        if (!kept) return false;
        const outcome = await deliverLate(kept);
        if (outcome.state === 'waiting' && (kept.faults ?? 0) >= MOST_FAULTS) {
          await put(kept, { ...kept, isPassedOver: true });
          return false;
        }
        if (outcome.state !== 'refused') say(outcome);
        return outcome.state !== 'refused';
      }),

    /** Quietly: only one that the server will never take is worth a word. */
    sendAgain: async (): Promise<void> => {
      if (!session.getOnlineStatus() || ownerWithout === nameOwner()) return;
      await inTurn(async () => {
        for (const kept of await readOwn()) {
          if (kept.isPassedOver) continue;
          const outcome = await deliverLate(kept);
          if (outcome.state === 'refused') say(outcome);
        }
      });
    },
  };
}

export type KeptResults = Pick<ReturnType<typeof keptResults>, 'sendAgain'>;
