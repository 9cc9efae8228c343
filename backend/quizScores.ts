import { type Activity, ActivityType } from './data/activities.ts';
import { themedQuizzes } from './data/themedQuizzes.ts';

export type Quiz = Extract<Activity, { activityType: typeof ActivityType.QUIZ }>;
/** Numbers of the chosen options, by question. */
export type QuizAnswers = Map<number, number[]>;

const PASS_MARK = 60;

export const isRight = ([, , right]: Quiz['questions'][number], answers: number[]) =>
  answers.length === right.length && right.every((number) => answers.includes(number));

/** The score in per cent; hard questions count for more. */
export function scoreOfAnswers({ questions }: Quiz, answers: QuizAnswers): number {
  const won = questions.filter((question, index) => isRight(question, answers.get(index + 1) ?? []));
  const points = (list: Quiz['questions']) => list.reduce((sum, [, , , level]) => sum + level, 0);
  return Math.round((points(won) * 100) / points(questions));
}

/**
 * Answers of somebody who took the quiz before the server started: right, except for some questions where
 * they took the first option. A quiz that has to be passed was passed.
 */
export function earlierAnswers(quiz: Quiz, userId: number): QuizAnswers {
  const { activityId, questions, settings } = quiz;
  const isHasty = (index: number) => (userId * 7 + Math.floor(activityId / 100) + index * 3) % 5 === 0;
  const answers = (hasHaste: boolean): QuizAnswers =>
    new Map(questions.map(([, , right], index) => [index + 1, hasHaste && isHasty(index) ? [1] : right]));
  const given = answers(true);
  return settings.isPassNeeded && scoreOfAnswers(quiz, given) < passMarkOf(quiz) ? answers(false) : given;
}

export const isQuiz = ({ activityType }: Activity) =>
  activityType === ActivityType.QUIZ || activityType === ActivityType.THEMED_QUIZ;

export function passMarkOf(activity: Activity): number {
  if (activity.activityType === ActivityType.QUIZ) return Number(activity.settings.passCriteria ?? PASS_MARK);
  const themed =
    activity.activityType === ActivityType.THEMED_QUIZ &&
    themedQuizzes.find(({ quizId }) => quizId === activity.quizId);
  return themed ? themed.settings.passCriteria : PASS_MARK;
}
