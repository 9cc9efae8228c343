import { randomUUID } from 'node:crypto';
import type { Account } from '../data/accounts.ts';
import { type ThemedQuiz, themedQuizActivities, themedQuizzes } from '../data/themedQuizzes.ts';
import { progressOf } from '../learning.ts';
import { badRequest, notFound } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { MINUTE } from '../tokens.ts';

const SERVICE = '/svc/quiz-revamp';
/** Milliseconds for which answers count after the time limit, since they were on their way. */
const GRACE = 5000;

interface Attempt {
  participantRoomId: string;
  sessionId: string;
  language: string;
  startedAt: number;
  isSubmitted: boolean;
  /** Option numbers by question id. */
  answers: Map<string, number[]>;
  lastQuestionId: string;
}

interface Learner {
  attempts: Attempt[];
  /** The language in which the learner last read the instructions. */
  language: string;
}

const learners = seeded(() => new Map<string, Learner>());

function open(quizId: unknown, me: Account) {
  const quiz = themedQuizzes.find((one) => one.quizId === quizId);
  if (!quiz) throw notFound('This quiz');
  const key = `${me.userId} ${quiz.quizId}`;
  const learner = learners.now.get(key) ?? { attempts: [], language: Object.keys(quiz.content)[0] };
  learners.now.set(key, learner);
  const last = learner.attempts.at(-1);
  return { quiz, learner, running: last?.isSubmitted === false ? last : undefined };
}

const idOf = (section: number, question: number) => `question-${section + 1}-${question + 1}`;

const questionsOf = ({ content }: ThemedQuiz, language: string) =>
  content[language].sections.flatMap(([, questions], section) =>
    questions.map(([, options, right, explanation], at) => ({
      questionId: idOf(section, at),
      options,
      right,
      explanation,
    })),
  );

const revealsAtOnce = ({ settings }: ThemedQuiz) =>
  settings.revealQuestionType === 1 || settings.revealAnswersForCorrect === true;

function quizData(quiz: ThemedQuiz, { language, answers, startedAt, isSubmitted }: Attempt) {
  const { settings, content } = quiz;
  const { timeLimitMinutes = 0, revealAnswersForAll, revealQuestionType } = settings;
  const timeLeft = startedAt + timeLimitMinutes * MINUTE - Date.now();
  return {
    settings,
    contentLanguage: language,
    remainTimeInSeconds: Math.max(0, Math.round(timeLeft / 1000)),
    sections: content[language].sections.map(([title, questions], section) => ({
      sectionId: `section-${section + 1}`,
      title,
      questions: questions.map(([text, options, right, explanation, imageUrl], at) => {
        const chosen = answers.get(idOf(section, at));
        const isRevealed = isSubmitted
          ? revealAnswersForAll || revealQuestionType || revealsAtOnce(quiz)
          : revealsAtOnce(quiz) && chosen !== undefined;
        return {
          questionId: idOf(section, at),
          text,
          imageUrl,
          type: right.length > 1 ? 2 : 1,
          chosenAnswerIdsByLearner: chosen?.length ? chosen : null,
          answerExplanation: isRevealed ? explanation : null,
          answers: options.map((option, index) => ({
            optionNumber: index + 1,
            text: option,
            isCorrect: isRevealed ? right.includes(index + 1) : null,
            isActive: chosen?.includes(index + 1) ?? false,
          })),
        };
      }),
    })),
  };
}

const isRight = (right: number[], chosen: number[]) =>
  chosen.length === right.length && right.every((number) => chosen.includes(number));

function summaryOf(quiz: ThemedQuiz, { answers, language }: Attempt) {
  const questions = questionsOf(quiz, language);
  const given = questions.flatMap(({ questionId, right }) => {
    const chosen = answers.get(questionId);
    return chosen?.length ? [isRight(right, chosen)] : [];
  });
  const correctCount = given.filter(Boolean).length;
  const scoreRate = Math.round((correctCount * 100) / questions.length);
  return {
    isPassed: scoreRate >= quiz.settings.passCriteria,
    scoreRate,
    score: correctCount * 10,
    maxScore: questions.length * 10,
    totalQuestions: questions.length,
    correctCount,
    incorrectCount: given.length - correctCount,
    unansweredCount: questions.length - given.length,
    correctScore: correctCount * 10,
    wrongScore: 0,
  };
}

/** The result of a learner: the best attempt counts. */
function resultOf(quiz: ThemedQuiz, { attempts }: Learner) {
  const done = attempts.filter(({ isSubmitted }) => isSubmitted);
  const summaries = done.map((attempt) => summaryOf(quiz, attempt));
  const best = Math.max(...summaries.map(({ scoreRate }) => scoreRate));
  const main = summaries.findIndex(({ scoreRate }) => scoreRate === best);
  const leftAttempts = Math.max(0, quiz.attemptsAllowed - attempts.length);
  const mayTryAgain = leftAttempts > 0 && !summaries[main].isPassed;
  return {
    isSuccess: true,
    summaryResult: summaries.map((one, index) => ({ ...one, isMainScoreRate: index === main })),
    leftAttempts,
    visibilityOfReAttemptButton: mayTryAgain,
    visibilityOfReviewButton: !mayTryAgain,
    quizData: quizData(quiz, done.at(-1)!),
  };
}

function isTimeOver({ settings }: ThemedQuiz, { startedAt }: Attempt) {
  const { timeLimitMinutes = 0 } = settings;
  return timeLimitMinutes > 0 && Date.now() > startedAt + timeLimitMinutes * MINUTE + GRACE;
}

function runningAttempt(running: Attempt | undefined, { participantRoomId }: Record<string, any>): Attempt {
  if (running?.participantRoomId !== participantRoomId) throw badRequest('This attempt is not under way.');
  return running!;
}

export const themedQuizRoutes = [
  memberRoute('GET', `${SERVICE}/quiz-learners/:quizId/instruction`, ({ params, query }, me) => {
    const { quiz, learner } = open(params.quizId, me);
    const language = query.get('lang') ?? '';
    if (quiz.content[language]) learner.language = language;
    const { instruction, sections } = quiz.content[learner.language];
    return {
      customInstruction: instruction,
      quizLimitMinutes: quiz.settings.timeLimitMinutes ?? 0,
      totalQuestion: questionsOf(quiz, learner.language).length,
      totalSection: sections.length,
      sectionSummary: sections.map(([name, questions]) => ({ name, totalQuestion: questions.length })),
      isShowSubmittedInstruction: revealsAtOnce(quiz),
      hideSection: quiz.settings.hideSection ?? false,
    };
  }),

  memberRoute('GET', `${SERVICE}/quiz-learners/:quizId/processing-status`, ({ params, query }, me) => {
    const { quiz, learner, running } = open(params.quizId, me);
    const isHere = running?.sessionId === query.get('sessionId');
    return {
      isProcessing: running !== undefined && !isHere,
      isStarting: running !== undefined && isHere,
      lastQuizResult: !running && learner.attempts.length > 0 ? resultOf(quiz, learner) : null,
    };
  }),

  memberRoute('GET', `${SERVICE}/quizzes/:quizId/available-languages`, ({ params }, me) =>
    Object.keys(open(params.quizId, me).quiz.content),
  ),

  memberRoute('POST', `${SERVICE}/quiz-learners/start-quiz`, ({ body }, me) => {
    const { quiz, learner, running } = open(body.quizId, me);
    if (!body.sessionId) throw badRequest('There is no session.');
    if (running && running.sessionId !== body.sessionId) return { isProcessing: true };
    if (!running && learner.attempts.length >= quiz.attemptsAllowed) {
      throw badRequest('No attempt is left.');
    }
    const attempt = running ?? {
      participantRoomId: randomUUID(),
      sessionId: String(body.sessionId),
      language: learner.language,
      startedAt: Date.now(),
      isSubmitted: false,
      answers: new Map(),
      lastQuestionId: idOf(0, 0),
    };
    if (!running) learner.attempts.push(attempt);
    const { participantRoomId, lastQuestionId: questionId } = attempt;
    return {
      isProcessing: false,
      quizData: quizData(quiz, attempt),
      learnerState: { quizId: quiz.quizId, participantRoomId, questionId },
    };
  }),

  memberRoute('POST', `${SERVICE}/quiz-learners/:quizId`, ({ params, body }, me) => {
    const { quiz, running } = open(params.quizId, me);
    const attempt = runningAttempt(running, body);
    const { questionId, chosenAnswerIds } = body;
    const question = questionsOf(quiz, attempt.language).find((one) => one.questionId === questionId);
    const isKnown = (number: unknown) => question?.options[Number(number) - 1] !== undefined;
    if (!question || !Array.isArray(chosenAnswerIds) || !chosenAnswerIds.every(isKnown)) {
      throw badRequest('There is no such question or option.');
    }
    // Once the learner has seen the right answer, only the same answer is accepted again: the app repeats it
    // when the reply got lost.
    const before = attempt.answers.get(questionId);
    const isSeen = revealsAtOnce(quiz) && before !== undefined && String(before) !== String(chosenAnswerIds);
    if (isTimeOver(quiz, attempt) || isSeen) return { isSuccess: false };
    attempt.answers.set(questionId, chosenAnswerIds);
    attempt.lastQuestionId = questionId;
    if (!revealsAtOnce(quiz)) return { isSuccess: true };
    return {
      isSuccess: true,
      questionConcept: {
        answers: question.options.map((_, index) => ({
          optionNumber: index + 1,
          isCorrect: question.right.includes(index + 1),
        })),
        answerExplanation: question.explanation ?? null,
      },
    };
  }),

  memberRoute('POST', `${SERVICE}/quiz-learners/:quizId/submit-all`, ({ params, body }, me) => {
    const { quiz, learner } = open(params.quizId, me);
    runningAttempt(learner.attempts.at(-1), body).isSubmitted = true;
    const result = resultOf(quiz, learner);
    const activity = themedQuizActivities.find((one) => 'quizId' in one && one.quizId === quiz.quizId);
    const main = result.summaryResult.find(({ isMainScoreRate }) => isMainScoreRate);
    if (activity && main) progressOf(me, activity.activityId).score = main.scoreRate;
    return result;
  }),

  memberRoute('PUT', `${SERVICE}/quiz-learners/:quizId/update-examiner-token`, ({ params }, me) => {
    open(params.quizId, me);
    return true;
  }),
];
