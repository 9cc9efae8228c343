import { AppHelper } from '../../core/AppHelper';
import { urlPart } from '../../core/lib/urlPart';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { expectReply } from '../../core/requests/expectReply';
import { getJson, postJson, requestText } from '../../core/requests/request';
import { readQuizData, readResultRecord, readSavedAnswer } from './readQuiz';
import type {
  ActivityRecord,
  AnswerSaveRecord,
  InstructionsRecord,
  QuestionRecord,
  ResultRecord,
  StartRecord,
  StatusRecord,
} from './records';

const QuizServicePaths = {
  LEARNER: 'quiz-learners/',
  QUIZZES: 'quizzes/',
  START_QUIZ: 'start-quiz',
  INSTRUCTION: 'instruction',
  PROCESSING_STATUS: 'processing-status',
  SUBMIT_ALL: 'submit-all',
  UPDATE_EXAMINER_TOKEN: 'update-examiner-token',
  AVAILABLE_LANGUAGES: 'available-languages',
} as const;

const { LEARNER, QUIZZES } = QuizServicePaths;
const NO_ID = '00000000-0000-0000-0000-000000000000';

const urlOf = (path: string) => AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.QUIZ_REVAMP, path);

const learnerUrl = (quizId: string, what: keyof typeof QuizServicePaths) =>
  urlOf(`${LEARNER}${urlPart(quizId)}/${QuizServicePaths[what]}`);

/** The attempt and the activity that an answer belongs to. */
export interface AttemptAddress {
  quizId: string;
  participantRoomId: string;
  moduleId?: number;
  activityId: number;
}

export function getActivityById(moduleId: number, activityId: number, isHostedModule: boolean) {
  const query = `isHostedModule=${isHostedModule}&moduleId=${urlPart(moduleId)}`;
  const url = AppHelper.getApiUrl(`api/activity/getActivityById/${urlPart(activityId)}/false?${query}`);
  return expectReply(getJson<ActivityRecord | null>(url));
}

export const getQuizInstructions = (quizId: string, moduleId: number | undefined, language: string) =>
  expectReply(
    getJson<InstructionsRecord | null>(
      `${learnerUrl(quizId, 'INSTRUCTION')}?lang=${urlPart(language)}&moduleId=${urlPart(moduleId)}`,
    ),
  );

export async function getProcessingStatus(
  quizId: string,
  sessionId: string,
  activityId: number,
  moduleId: number,
): Promise<StatusRecord> {
  const status = await expectReply(
    getJson<StatusRecord | null>(
      `${learnerUrl(quizId, 'PROCESSING_STATUS')}?sessionId=${urlPart(sessionId)}` +
        `&activityId=${urlPart(activityId)}&moduleId=${urlPart(moduleId)}`,
    ),
  );
  return { ...status, lastQuizResult: status.lastQuizResult && readResultRecord(status.lastQuizResult) };
}

/** The keys of the languages in which the quiz exists. */
export const getAvailableLanguages = (quizId: string) =>
  expectReply(
    getJson<string[] | null>(urlOf(`${QUIZZES}${urlPart(quizId)}/${QuizServicePaths.AVAILABLE_LANGUAGES}`)),
  );

interface StartBody {
  quizId: string;
  sessionId: string;
  activityId: number;
  moduleId: number;
  moduleType: number | undefined;
}

export async function startQuiz(body: StartBody): Promise<StartRecord> {
  const { quizId, sessionId, activityId, moduleId, moduleType } = body;
  const started = await expectReply(
    postJson<StartRecord | null>(urlOf(LEARNER + QuizServicePaths.START_QUIZ), {
      quizId,
      sessionId,
      activityId,
      moduleId,
      moduleType,
    }),
  );
  return { ...started, quizData: started.quizData && readQuizData(started.quizData) };
}

/** The body of a save. Handing in all answers takes the same one without a question. */
export function constructQuestionSaveRequest(
  question: QuestionRecord | null,
  { participantRoomId, moduleId, activityId }: AttemptAddress,
  timeSpent: number,
) {
  return {
    attemptNumber: 1,
    chosenAnswerIds: question?.chosenAnswerIdsByLearner ?? [],
    questionId: question ? (question.questionId ?? '') : NO_ID,
    sectionId: question ? (question.sectionInfo?.sectionId ?? '') : NO_ID,
    participantRoomId,
    moduleId,
    activityId,
    timeSpent,
  };
}

export async function saveAnswer(question: QuestionRecord, attempt: AttemptAddress, timeSpent: number) {
  const saved = await postJson<AnswerSaveRecord | null>(
    urlOf(LEARNER + urlPart(attempt.quizId)),
    constructQuestionSaveRequest(question, attempt, timeSpent),
  );
  return saved && readSavedAnswer(saved);
}

export async function submitAll(attempt: AttemptAddress, timeSpent: number): Promise<ResultRecord> {
  const result = await expectReply(
    postJson<ResultRecord | null>(
      learnerUrl(attempt.quizId, 'SUBMIT_ALL'),
      constructQuestionSaveRequest(null, attempt, timeSpent),
    ),
  );
  return readResultRecord(result);
}

export const updateExaminerToken = (quizId: string) =>
  requestText({ serviceUrl: learnerUrl(quizId, 'UPDATE_EXAMINER_TOKEN'), callType: MethodTypes.PUT });
