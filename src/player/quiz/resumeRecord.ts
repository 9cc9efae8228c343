import { parseJson } from '../../core/lib/parseJson';
import { readRecords } from '../../core/lib/readValues';
import { countOf, type StartedAttempt } from '../../core/offline/startedAttempts';
import type { QuizQuestionAnswer } from '../../models/quiz/QuizQuestionAnswer';
import { QuizViewMode } from './QuizViewMode';

interface KeptAnswer {
  questionNumber: number | undefined;
  participantAnswers: number[] | null;
  /** When the answer was chosen or made final; records of other apps lack it. */
  answeredOn?: number;
}

/** The state of an attempt, as it is stored on the device and sent with every save. */
export interface ResumeRecord {
  /** In milliseconds; null in a fresh record. */
  TimeLeftToComplete: number | null;
  /** From 1. */
  currentQuestionToView: number;
  responseQuestionList: KeptAnswer[];
  /**
   * In a quiz that reveals the answers question by question: the numbers of the questions whose answers are
   * final. Counts only in the device's own copy, because the server's may be from before a reset.
   */
  finalAnswers?: (number | undefined)[];
  /** When the learner last began, answered or turned to a question; records of other apps may lack it. */
  savedOn?: number;
  /**
   * The server's attempt count since the start, and before it. The first is missing until the server has
   * shown the attempt as under way. Records of other apps may lack both.
   */
  attemptCount?: number;
  countBefore?: number;
}

/** The current time, but always later than `savedOn`, even if the clock was set back. */
export const nextStamp = ({ savedOn = 0 }: ResumeRecord) => Math.max(Date.now(), savedOn + 1);

export const answeredOn = ({ responseQuestionList }: ResumeRecord, questionNo: number | undefined) =>
  responseQuestionList.find(({ questionNumber }) => questionNumber === questionNo)?.answeredOn ?? 0;

export const freshRecord = (questions: readonly QuizQuestionAnswer[]): ResumeRecord => ({
  TimeLeftToComplete: null,
  currentQuestionToView: 1,
  responseQuestionList: questions.map((question) => ({
    questionNumber: question.getQuestionNo(),
    participantAnswers: null,
  })),
});

export function readResumeRecord(text: string | null | undefined): ResumeRecord | null {
  const record = parseJson(text);
  if (!Array.isArray(record?.responseQuestionList)) return null;
  return { ...record, responseQuestionList: readRecords(record.responseQuestionList) };
}

/** The device's copy of the attempt; null if another device has started the next one. */
export function readOwnRecord(
  text: string | null | undefined,
  attemptCount: number,
  started?: StartedAttempt,
): ResumeRecord | null {
  const record = readResumeRecord(text);
  if (!record) return null;
  record.attemptCount = countOf(record, started);
  return (record.attemptCount ?? attemptCount) < attemptCount ? null : record;
}

/** Compares when the copies last changed. If that does not decide, the one with less time left is newer. */
export function isNewer(local: ResumeRecord, server: ResumeRecord): boolean {
  const areStamped = local.savedOn && server.savedOn;
  if (areStamped && local.savedOn !== server.savedOn) return local.savedOn! > server.savedOn!;
  return (local.TimeLeftToComplete ?? 0) < (server.TimeLeftToComplete ?? 0);
}

/**
 * The newer copy, with answers that were given later in the older one. Of the times left, the shorter counts,
 * because the time runs on each device.
 */
function join(newer: ResumeRecord, older: ResumeRecord): ResumeRecord {
  const isMissing = ({ questionNumber, participantAnswers, answeredOn = 0 }: KeptAnswer) => {
    const known = newer.responseQuestionList.find((one) => one.questionNumber === questionNumber);
    if (!known?.participantAnswers) return Boolean(participantAnswers);
    // Answers from other apps have no time, or 0 once taken over: keep those that are in the newer copy.
    return answeredOn > (known.answeredOn || Number.POSITIVE_INFINITY);
  };
  const missing = older.responseQuestionList.filter(isMissing);
  const times = [newer, older].flatMap(({ TimeLeftToComplete }) => TimeLeftToComplete || []);
  const TimeLeftToComplete = times.length > 0 ? Math.min(...times) : newer.TimeLeftToComplete;
  if (missing.length === 0 && TimeLeftToComplete === newer.TimeLeftToComplete) return newer;
  const { savedOn, currentQuestionToView } = (older.savedOn ?? 0) > (newer.savedOn ?? 0) ? older : newer;
  const answers = new Map(
    [...newer.responseQuestionList, ...missing].map((answer) => [answer.questionNumber, answer]),
  );
  const responseQuestionList = [...answers.values()];
  return { ...newer, TimeLeftToComplete, savedOn, currentQuestionToView, responseQuestionList };
}

interface Copies {
  /** The device's own. */
  local: ResumeRecord | null;
  server: ResumeRecord | null;
  status: number;
  /** The server does not know yet what was done offline. */
  isDeviceAhead: boolean;
}

/**
 * Joins the device's and the server's copy of the attempt under way. Returns the server's own copy if it
 * lacks nothing. Every submission and reset deletes the device's copy.
 */
export function chooseRecord({ local, server, status, isDeviceAhead }: Copies): ResumeRecord | null {
  if (!local || status === QuizViewMode.SUBMITTED) return server;
  if (!server) return isDeviceAhead || status === QuizViewMode.ANSWERING ? local : null;
  const [newer, older] = isNewer(local, server) ? [local, server] : [server, local];
  const { attemptCount, countBefore } = local;
  const isKnown = (attemptCount ?? countBefore) !== undefined;
  const isSameAttempt =
    isKnown && (server.attemptCount ?? attemptCount) === (attemptCount ?? server.attemptCount);
  return isSameAttempt ? join(newer, older) : newer;
}
