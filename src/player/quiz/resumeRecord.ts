import { parseJson } from '../../core/lib/parseJson';
import { readRecords } from '../../core/lib/readValues';
import { countOf, type StartedAttempt } from '../../core/offline/startedAttempts';
import type { QuizQuestionAnswer } from '../../models/quiz/QuizQuestionAnswer';
import { QuizViewMode } from './QuizViewMode';

interface KeptAnswer {
  questionNumber: number | undefined;
  participantAnswers: number[] | null;
  /** When it was chosen or settled; nothing for what other apps have written. */
  answeredOn?: number;
}

/** Where an attempt stands, as it is kept on the device and sent with every save. */
export interface ResumeRecord {
  /** Milliseconds; nothing in a fresh record. */
  TimeLeftToComplete: number | null;
  /** From 1. */
  currentQuestionToView: number;
  responseQuestionList: KeptAnswer[];
  /** When the learner last began, answered or turned to a question; records of other apps may lack it. */
  savedOn?: number;
  /**
   * What the server has counted since this attempt is under way. Some count an attempt from its start: until then,
   * only `countBefore` is known. Records of other apps may lack both.
   */
  attemptCount?: number;
  countBefore?: number;
}

/** Later than all that the record knows of, also after the clock was set back. */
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

/**
 * The device's own copy; none when the next attempt has begun elsewhere. Earlier versions noted only when the whole
 * of it was written.
 */
export function readOwnRecord(
  text: string | null | undefined,
  attemptCount: number,
  started?: StartedAttempt,
): ResumeRecord | null {
  const record = readResumeRecord(text);
  if (!record) return null;
  record.attemptCount = countOf(record, started);
  if ((record.attemptCount ?? attemptCount) < attemptCount) return null;
  for (const answer of record.responseQuestionList) {
    if (answer.participantAnswers) answer.answeredOn ??= record.savedOn;
  }
  return record;
}

/** The clock only runs down, but not every quiz has one. */
function isNewer(local: ResumeRecord, server: ResumeRecord): boolean {
  const areStamped = local.savedOn && server.savedOn;
  if (areStamped && local.savedOn !== server.savedOn) return local.savedOn! > server.savedOn!;
  return (local.TimeLeftToComplete ?? 0) < (server.TimeLeftToComplete ?? 0);
}

/** The newer copy, with what was answered later in the older one. The time runs on each device, and only down. */
function join(newer: ResumeRecord, older: ResumeRecord): ResumeRecord {
  const isMissing = ({ questionNumber, participantAnswers, answeredOn = 0 }: KeptAnswer) => {
    const known = newer.responseQuestionList.find((one) => one.questionNumber === questionNumber);
    if (!known?.participantAnswers) return Boolean(participantAnswers);
    // Other apps and earlier versions do not say when: what they have answered is as new as their copy.
    return answeredOn > (known.answeredOn ?? Number.POSITIVE_INFINITY);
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
  /** The server has still to hear of what was done without a connection. */
  isDeviceAhead: boolean;
}

/**
 * The attempt under way as its copies have it together; the server's own when that lacks nothing. The device's copy
 * goes with every submission and reset.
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
