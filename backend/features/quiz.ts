import type { Account } from '../data/accounts.ts';
import { ActivityType } from '../data/activities.ts';
import { findActivity, progressOf } from '../learning.ts';
import { earlierAnswers, isRight, type Quiz, type QuizAnswers, scoreOfAnswers } from '../quizScores.ts';
import { badRequest, Refusal, route } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { questionText } from '../web/questionText.ts';
import { visit } from './activities.ts';

/** State of an attempt, as the app numbers it. */
const Status = { NOT_STARTED: 1, ANSWERING: 2, SUBMITTED: 3 } as const;

interface Attempt {
  status: number;
  answers: QuizAnswers;
  /** The app's own notes on the attempt, such as where the learner stopped. */
  metaData: string | null;
  /** Attempts before this one. */
  count: number;
}

const newAttempt = (count: number): Attempt => ({
  status: Status.NOT_STARTED,
  answers: new Map(),
  metaData: null,
  count,
});

/** Keyed by the learner's progress in the quiz: when that is reset, the attempt is gone, too. */
const attempts = seeded(() => new WeakMap<object, Attempt>());

function open(quizId: unknown, me: Account) {
  const { activity } = findActivity(quizId, me);
  if (activity.activityType !== ActivityType.QUIZ) throw badRequest('This is not a quiz.');
  const progress = progressOf(me, activity.activityId);
  let attempt = attempts.now.get(progress) ?? newAttempt(0);
  if (!attempts.now.has(progress) && progress.score !== null) {
    attempt = { ...attempt, status: Status.SUBMITTED, answers: earlierAnswers(activity, me.userId) };
  }
  attempts.now.set(progress, attempt);
  return { quiz: activity, attempt, progress, replace: (next: Attempt) => attempts.now.set(progress, next) };
}

const exhausted = () => new Refusal(400, 'KOR_Quiz_001', 'No attempt is left.');

const mayTryAgain = ({ settings }: Quiz, { count }: Attempt) =>
  settings.reattemptsAllowed === -1 || count < Number(settings.reattemptsAllowed ?? 0);

/** Reads the answers of a save or a submission. Whether they are right is judged here, not by the app. */
function readAnswers({ questionAnswers }: Record<string, any>, { questions }: Quiz): Attempt['answers'] {
  if (!Array.isArray(questionAnswers)) throw badRequest('There are no answers.');
  return new Map(
    questionAnswers.map(({ questionNo, participantAnswerData }) => {
      const { answers } = JSON.parse(participantAnswerData);
      const options = questions[questionNo - 1]?.[1];
      const isKnown = (number: unknown) => Boolean(options?.[Number(number) - 1]);
      if (!Array.isArray(answers) || !answers.every(isKnown)) throw badRequest('There is no such option.');
      return [questionNo, answers];
    }),
  );
}

const sameText = (one: Attempt['answers'], other: Attempt['answers']) =>
  JSON.stringify([...one]) === JSON.stringify([...other]);

/** What the face check finds in the pictures that it gets, one after another. */
const sights = [
  { faceMatched: true },
  { faceMatched: true },
  { faceMatched: true, cellPhone: true },
  { faceMatched: true },
  { faceMatched: false },
  { faceMatched: true, book: true },
  { faceMatched: true, multiplePerson: true },
];
const pictures = seeded(() => ({ count: 0 }));

export const quizRoutes = [
  memberRoute('GET', '/main/api/quiz/getQuizForParticipant', ({ query }, me) => {
    const { quiz, attempt } = open(query.get('quizId'), me);
    const { status, answers, metaData, count } = attempt;
    return {
      ...visit(me, quiz.activityId),
      attemptCount: count,
      participantStatus: status,
      // Always true: the app reads this before the attempt and uses it for the result page afterwards.
      isRevealed: true,
      metaData,
      quizMetaData: JSON.stringify(quiz.settings),
      questionAnswers: quiz.questions.map((question, index) => {
        const own = answers.get(index + 1);
        const [, , , difficultyLevel, more] = question;
        return {
          serializedString: questionText(question),
          difficultyLevel,
          participantAnswerData: own?.length ? JSON.stringify({ answers: own }) : null,
          isCorrect: isRight(question, own ?? []),
          questionNo: index + 1,
          sectionName: more?.section ?? 'Section 1',
          questionExplanationText: more?.explanation ?? '',
        };
      }),
    };
  }),

  memberRoute('GET', '/main/api/quiz/startParticipantQuiz/:quizId', ({ params }, me) => {
    const { attempt } = open(params.quizId, me);
    if (attempt.status === Status.SUBMITTED) throw exhausted();
    attempt.status = Status.ANSWERING;
    return true;
  }),

  memberRoute('POST', '/main/api/quiz/saveQuizResponsesForParticipant', ({ body }, me) => {
    const { quiz, attempt } = open(body.quizId, me);
    if (attempt.status !== Status.ANSWERING) throw badRequest('This quiz is not under way.');
    attempt.answers = readAnswers(body, quiz);
    attempt.metaData = String(body.metaData);
    return { status: true };
  }),

  memberRoute('POST', '/main/api/quiz/submitQuizResponsesForParticipant', ({ body }, me) => {
    const { quiz, attempt, progress } = open(body.quizId, me);
    const answers = readAnswers(body, quiz);
    // The app submits the same answers again when the reply got lost: accept them.
    const isRepeated = attempt.status === Status.SUBMITTED && sameText(answers, attempt.answers);
    if (attempt.status !== Status.ANSWERING && !isRepeated) throw exhausted();
    Object.assign(attempt, { answers, status: Status.SUBMITTED, metaData: String(body.metaData) });
    const score = scoreOfAnswers(quiz, answers);
    Object.assign(progress, { score, lastAccessedDate: new Date().toISOString() });
    const hasFailed = score < Number(quiz.settings.passCriteria ?? 0);
    return {
      status: true,
      assignedRemedials:
        hasFailed && !mayTryAgain(quiz, attempt)
          ? [{ moduleId: 1301, name: 'From a breeze to the grid' }]
          : [],
    };
  }),

  memberRoute('GET', '/main/api/quiz/:quizId/reset', ({ params }, me) => {
    const { quiz, attempt, replace } = open(params.quizId, me);
    if (!mayTryAgain(quiz, attempt)) throw exhausted();
    replace(newAttempt(attempt.count + 1));
    return { status: true };
  }),

  memberRoute('GET', '/svc/quiz/proctoredquizzes/:quizId/identityresult/:userId', () => ({
    identityResult: 'Match',
    identityResultScore: 0.86,
    modifiedResult: '',
  })),

  memberRoute('GET', '/svc/face/checkIfUserExists', () => ({ status_code: 200 })),

  memberRoute('DELETE', '/svc/face/QuizData', () => ({ status_code: 200 })),

  // The app sends these pictures without an access token.
  route('POST', '/svc/face/OverallFaceValidation', ({ bytes }) => {
    if (bytes.length < 1000) throw badRequest('There is no picture.');
    const { now } = pictures;
    return { status_code: 200, response_dict: sights[now.count++ % sights.length] };
  }),
];
