import { type Moment, thisMoment } from '../dates/measuredTime';
import { parseJson } from '../lib/parseJson';
import { readNumber, readRecords } from '../lib/readValues';
import { forgetOwnWrites, rememberOwnWrite, withOwnWrites } from '../requests/ownWrites';
import { HANDED_IN, type QuizState, UNDER_WAY } from './queuedAttempts';

/** Names a quiz. Partners number theirs themselves, so ids can repeat: `owner` is the query with its module. */
export const quizPlace = (quizId: number | string | undefined, owner: string) =>
  `quiz ${quizId} ${owner.includes('isHostedModule=true') ? owner : ''}`;

const resetOf = (place: string) => `reset of ${place}`;
const savesOf = (place: string) => `saves of ${place}`;
const startOf = (place: string) => `start of ${place}`;

interface Reset {
  at: Moment;
  /** False if it isn't certain that the server has reset the quiz: no reply came, or an unclear one. */
  isSure: boolean;
}

export function rememberReset(place: string, isSure: boolean) {
  const reset: Reset = { at: thisMoment(), isSure };
  rememberOwnWrite<Reset | null>(resetOf(place), () => reset);
}

/** The reset that was asked for here a moment ago; null if there was none, or if the next attempt has begun. */
export const lastReset = (place: string) => withOwnWrites<Reset | null>(resetOf(place), null);

/** Remembers a queued start that has reached the server. */
export const rememberSentStart = (place: string) => rememberOwnWrite(startOf(place), () => true);

/** Whether a queued start was sent a moment ago: the server may still show the quiz as not started. */
export const wasStartSent = (place: string) => withOwnWrites(startOf(place), false);

/** Call this once the next attempt has begun. */
export function forgetLastAttempt(place: string) {
  forgetOwnWrites(place);
  forgetOwnWrites(resetOf(place));
  forgetOwnWrites(savesOf(place));
  forgetOwnWrites(startOf(place));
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
export const withSubmission = <State extends QuizState>(state: State, answers: unknown): State => ({
  ...withAnswers(state, answers),
  participantStatus: HANDED_IN,
  metaData: null,
});

/** The server's count since the start of an attempt, and before it. */
function countsOf({ metaData }: SentAnswers) {
  const { countBefore = Number.NaN, attemptCount = countBefore + 1 } = parseJson(metaData) ?? {};
  return { countBefore, attemptCount };
}

/**
 * The states in which an open attempt was saved from here, each a `ResumeRecord` as JSON. For some seconds, the
 * server may still show an older one, and whoever opened and left the quiz with it would save it as the newest.
 */
export const lastSaves = (place: string) => withOwnWrites<string[]>(savesOf(place), []);

/** Remembers the saved answers of an open attempt. */
export function rememberSavedAnswers(place: string, body: SentAnswers & { metaData: string }) {
  rememberOwnWrite<string[]>(savesOf(place), (saves) => [...saves, body.metaData]);
  // What wasn't answered here may have been answered on another device since.
  const answered = readRecords(body.questionAnswers).filter(
    ({ participantAnswerData }) => parseJson(participantAnswerData)?.answers?.length > 0,
  );
  rememberOwnWrite<QuizState>(place, (state) => {
    const isSameAttempt =
      readNumber(state.participantStatus, 0) === UNDER_WAY &&
      readNumber(state.attemptCount, 0) <= countsOf(body).attemptCount;
    return isSameAttempt ? withAnswers(state, answered) : state;
  });
}

/** Remembers answers that the server has taken: for some seconds, it may still show the attempt as open. */
export function rememberSubmission(place: string, body: SentAnswers) {
  const { countBefore, attemptCount } = countsOf(body);
  forgetLastAttempt(place);
  rememberOwnWrite<QuizState>(place, (state) => {
    const status = readNumber(state.participantStatus, 0);
    if (status === HANDED_IN || (status !== UNDER_WAY && lastReset(place))) return state;
    // A higher count is that of the next attempt, which another device has opened.
    const isOld = readNumber(state.attemptCount, 0) <= (status === UNDER_WAY ? attemptCount : countBefore);
    return isOld ? withSubmission(state, body.questionAnswers) : state;
  });
}
