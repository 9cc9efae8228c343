import { parseJson } from '../../core/lib/parseJson';
import { readRecords } from '../../core/lib/readValues';
import type { QuizQuestionAnswer } from '../../models/quiz/QuizQuestionAnswer';
import { QuizViewMode } from './QuizViewMode';

/** Where an attempt stands, as it is kept on the device and sent with every save. */
export interface ResumeRecord {
  /** Milliseconds; nothing in a fresh record. */
  TimeLeftToComplete: number | null;
  /** From 1. */
  currentQuestionToView: number;
  responseQuestionList: { questionNumber: number | undefined; participantAnswers: number[] | null }[];
  /** When it was written; records of other apps may lack it. */
  savedOn?: number;
}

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

/** The clock only runs down, but an attempt may begin anew, and not every quiz has one. */
function isNewer(local: ResumeRecord, server: ResumeRecord): boolean {
  if (local.savedOn && server.savedOn) return local.savedOn > server.savedOn;
  return (local.TimeLeftToComplete ?? 0) < (server.TimeLeftToComplete ?? 0);
}

interface Copies {
  /** The device's own. */
  local: ResumeRecord | null;
  server: ResumeRecord | null;
  status: number;
  /** The reply is only the stored one. */
  isOffline: boolean;
}

/** The newest copy of the attempt under way. The device's copy goes with every submission and reset. */
export function chooseRecord({ local, server, status, isOffline }: Copies): ResumeRecord | null {
  if (!local || status === QuizViewMode.SUBMITTED) return server;
  if (server) return isNewer(local, server) ? local : server;
  return isOffline || status === QuizViewMode.ANSWERING ? local : null;
}
