import { type Moment, thisMoment } from '../dates/measuredTime';
import { parseJson } from '../lib/parseJson';
import { readNumber, readRecords } from '../lib/readValues';
import { forgetOwnWrites, noteOwnWrite, withOwnWrites } from '../requests/ownWrites';
import { HANDED_IN, type QuizState, UNDER_WAY } from './queuedAttempts';

/** Names a quiz. Partners number theirs themselves, so ids can repeat: `owner` is the query with its module. */
export const quizPlace = (quizId: number | string | undefined, owner: string) =>
  `quiz ${quizId} ${owner.includes('isHostedModule=true') ? owner : ''}`;

const resetOf = (place: string) => `reset of ${place}`;

interface Reset {
  at: Moment;
  /** False if the server may have reset the quiz or not: no reply came, or an unclear one. */
  isSure: boolean;
}

export function noteReset(place: string, isSure: boolean) {
  const reset: Reset = { at: thisMoment(), isSure };
  noteOwnWrite<Reset | null>(resetOf(place), () => reset);
}

/** The reset that was asked for here a moment ago; null if there was none, or if the next attempt has begun. */
export const lastReset = (place: string) => withOwnWrites<Reset | null>(resetOf(place), null);

/** Call this once the next attempt has begun. */
export function forgetLastAttempt(place: string) {
  forgetOwnWrites(place);
  forgetOwnWrites(resetOf(place));
}

interface SentAnswers {
  questionAnswers: unknown;
  metaData?: string | null;
}

const withAnswers = <State extends QuizState>(state: State, answers: unknown): State => ({
  ...state,
  questionAnswers: state.questionAnswers.map((question: any) => ({
    ...question,
    ...readRecords(answers).find(({ questionNo }) => questionNo === question.questionNo),
  })),
});

/** The quiz as it is once these answers are handed in. */
export const withHandIn = <State extends QuizState>(state: State, answers: unknown): State => ({
  ...withAnswers(state, answers),
  participantStatus: HANDED_IN,
  metaData: null,
});

/**
 * Whether a reply of the server can be older than these answers. A higher count is that of the next attempt, which
 * another device has opened.
 */
function isBefore({ metaData }: SentAnswers, { participantStatus, attemptCount: count }: QuizState): boolean {
  const { countBefore = Number.NaN, attemptCount = countBefore + 1 } = parseJson(metaData) ?? {};
  const isUnderWay = readNumber(participantStatus, 0) === UNDER_WAY;
  return readNumber(count, 0) <= (isUnderWay ? attemptCount : countBefore);
}

/** When an open attempt was last changed. Other apps may not say it: then their answers count as the newest. */
const changedOn = (metaData: SentAnswers['metaData']) =>
  metaData ? readNumber(parseJson(metaData)?.savedOn, Number.POSITIVE_INFINITY) : 0;

/**
 * Remembers the saved answers of an open attempt. For some seconds, the server may still show older ones, and
 * whoever opened and left the quiz with them would save them as the newest.
 */
export function noteSave(place: string, body: SentAnswers) {
  const { questionAnswers, metaData } = body;
  noteOwnWrite<QuizState>(place, (state) => {
    const isOld =
      readNumber(state.participantStatus, 0) !== HANDED_IN &&
      isBefore(body, state) &&
      changedOn(state.metaData) <= changedOn(metaData);
    return isOld ? { ...withAnswers(state, questionAnswers), participantStatus: UNDER_WAY, metaData } : state;
  });
}

/** Remembers answers that the server has taken: for some seconds, it may still show the attempt as open. */
export function noteHandIn(place: string, body: SentAnswers) {
  forgetLastAttempt(place);
  noteOwnWrite<QuizState>(place, (state) => {
    const status = readNumber(state.participantStatus, 0);
    if (status === HANDED_IN || (status !== UNDER_WAY && lastReset(place))) return state;
    return isBefore(body, state) ? withHandIn(state, body.questionAnswers) : state;
  });
}
