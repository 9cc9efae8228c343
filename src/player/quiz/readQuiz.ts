import { parseJson } from '../../core/lib/parseJson';
import { readList, readNumber, readRecords } from '../../core/lib/readValues';
import type { SubmittedQuizRow } from '../../core/offline/OfflineHelper';
import type { StartedAttempt } from '../../core/offline/startedAttempts';
import { MultipleChoiceQuestion } from '../../models/quiz/MultipleChoiceQuestion';
import { type ParticipantAnswerData, QuizQuestionAnswer } from '../../models/quiz/QuizQuestionAnswer';
import { QuizSettings } from '../../models/quiz/QuizSettings';
import { Serializer } from '../../models/quiz/Serializer';
import { QuizViewMode } from './QuizViewMode';
import {
  answeredOn,
  chooseRecord,
  freshRecord,
  isNewer,
  type ResumeRecord,
  readOwnRecord,
  readResumeRecord,
} from './resumeRecord';

/** An answer as saves and submissions send it. */
export interface AnswerEntry {
  questionNo: number | undefined;
  /** JSON text of `ParticipantAnswerData`. */
  participantAnswerData: string | null;
  isCorrect: boolean;
}

interface QuestionRecord extends Partial<AnswerEntry> {
  /** The question in its compact text form. */
  serializedString: string;
  difficultyLevel?: number;
  sectionName?: string;
  questionExplanationText?: string;
}

export interface QuizRecord {
  analyticsId: number;
  attemptCount: number;
  participantStatus?: number | null;
  isRevealed: boolean;
  /** The server's copy of the `ResumeRecord`, as JSON. */
  metaData?: string | null;
  /** JSON text of the quiz's settings. */
  quizMetaData: string;
  questionAnswers: QuestionRecord[];
}

export interface LoadedQuiz {
  analyticsId: number;
  attemptCount: number;
  isRevealed: boolean;
  viewStatus: number;
  quizQuestionAnswers: QuizQuestionAnswer[];
  quizSettings: QuizSettings;
  quizResponseToSave: ResumeRecord;
  /** Some answers come from this device, so the server may lack them. */
  isFromDevice: boolean;
  /** From 1. */
  currentQuestionNumber: number;
  /** Milliseconds */
  TimeLeftToComplete: number | null;
  isMultiSelectEnabledForLearner: boolean;
}

/** What the device knows beside the server's reply. */
interface DeviceCopies {
  /** The device's `ResumeRecord` of the attempt under way, as JSON. */
  attempt?: string | null;
  /** What the server has just taken from here and may not show yet: `ResumeRecord`s as JSON. */
  saves?: readonly string[];
  /** The last attempt at this quiz that was started from this device. */
  started?: StartedAttempt;
  /** What was submitted without a connection. */
  submitted?: SubmittedQuizRow | null;
  /**
   * The device knows more than the server's reply: requests are still queued, the start was only just sent, or the
   * reply is a stored one.
   */
  isDeviceAhead: boolean;
}

function readQuestion(
  record: QuestionRecord,
  resumed: ResumeRecord | null,
  settings: QuizSettings,
  isFinalHere: boolean,
): QuizQuestionAnswer {
  const questionObject = Serializer.deSerialize(record.serializedString);
  if (!(questionObject instanceof MultipleChoiceQuestion)) throw new Error('A question cannot be read');
  questionObject.curateData();
  const question = new QuizQuestionAnswer({
    ...record,
    questionObject,
    participantAnswerData: parseJson<ParticipantAnswerData>(record.participantAnswerData),
  });
  // A final answer stays, whatever another device still had chosen: the learner has seen the explanation.
  if (settings.isRevealedByQuestion() && question.isAnswerSaved()) return question;
  const kept = resumed?.responseQuestionList.find(
    ({ questionNumber }) => questionNumber === record.questionNo,
  );
  // An empty list with a time means that the learner has taken the answer back.
  if (kept?.participantAnswers && (kept.participantAnswers.length > 0 || kept.answeredOn)) {
    question.setParticipantAnswers([...kept.participantAnswers]);
    question.participantAnswerSaved = (question.isAnswerSaved() || isFinalHere) && question.isAnswered();
  }
  return question;
}

const answersOf = (copy: ResumeRecord | null) =>
  (copy?.responseQuestionList ?? [])
    .filter(({ participantAnswers }) => participantAnswers)
    .map((answer) => JSON.stringify(answer));

/** Joins the server's reply with what the device has kept. Fails when a question cannot be read. */
export function readQuiz(
  record: QuizRecord,
  { attempt, saves = [], started, submitted, isDeviceAhead }: DeviceCopies,
): LoadedQuiz {
  const entries = readRecords<AnswerEntry>(parseJson(submitted?.questionAnswers));
  const records = record.questionAnswers.map((question) => ({
    ...question,
    ...entries.find(({ questionNo }) => questionNo === question.questionNo),
  }));
  const { NOT_STARTED, ANSWERING } = QuizViewMode;
  const status = submitted?.participantStatus || readNumber(record.participantStatus, 0) || NOT_STARTED;
  const count = readNumber(record.attemptCount, 0);
  const local = readOwnRecord(attempt, count, started);
  // Answers that were submitted offline are newer than the server's copy.
  const shown = submitted ? null : readResumeRecord(record.metaData);
  const saved = submitted ? [] : saves.map((save) => readOwnRecord(save, count, started));
  const server = saved.reduce(
    (joined, save) => chooseRecord({ local: save, server: joined, status, isDeviceAhead: false }),
    shown,
  );
  const onServer = saved.reduce(
    (newest, save) => (save && (!newest || isNewer(save, newest)) ? save : newest),
    shown,
  );
  const resumed = chooseRecord({ local, server, status, isDeviceAhead });
  const quizSettings = new QuizSettings(parseJson(record.quizMetaData));
  // The server's reply does not include an attempt that was started offline, so the device's copy counts.
  const isBegunOffline = isDeviceAhead && status === NOT_STARTED && local !== null;
  const viewStatus = isBegunOffline ? ANSWERING : status;
  // The server may not know yet that an answer was made final here. If another device has changed it since, that
  // answer is shown, and isn't final.
  const isFinalHere = ({ questionNo }: QuestionRecord) =>
    viewStatus === ANSWERING &&
    readList(local?.finalAnswers).includes(questionNo) &&
    answeredOn(local!, questionNo) === answeredOn(resumed!, questionNo);
  const quizQuestionAnswers = records.map((question) =>
    readQuestion(question, resumed, quizSettings, isFinalHere(question)),
  );
  const known = resumed?.attemptCount === count ? resumed.countBefore : undefined;
  const counted = status === ANSWERING ? { attemptCount: count, countBefore: known } : { countBefore: count };
  const { attemptCount, countBefore }: Partial<ResumeRecord> = isBegunOffline ? local : counted;
  return {
    analyticsId: record.analyticsId,
    attemptCount: count,
    isRevealed: record.isRevealed,
    viewStatus,
    quizQuestionAnswers,
    quizSettings,
    quizResponseToSave: { ...(resumed ?? freshRecord(quizQuestionAnswers)), attemptCount, countBefore },
    // Compare only the answers: often, the device's copy just has less time left or shows another question.
    isFromDevice: answersOf(resumed).some((answer) => !answersOf(onServer).includes(answer)),
    currentQuestionNumber: resumed?.currentQuestionToView || 1,
    TimeLeftToComplete: resumed?.TimeLeftToComplete || null,
    isMultiSelectEnabledForLearner: quizQuestionAnswers.some((question) =>
      question.doesQuestionHaveMultipleCorrectAnswers(),
    ),
  };
}
