import type { Account } from './data/accounts.ts';
import { ActivityType } from './data/activities.ts';
import type { Module } from './data/module.ts';
import { dayAt, findSkill, learnerOf, modulesOf, percentageOf } from './learning.ts';

const PASS_MARK = 60;

/** What somebody has reached in one module: the same numbers wherever they are counted. */
export function figuresOf(person: Account, module: Module) {
  const { enrolments, progress } = learnerOf(person);
  const enrolment = enrolments.get(module.moduleId);
  const completionLevel = percentageOf(module, person);
  const dates = module.activities
    .map(({ activityId }) => progress.get(activityId)?.completionDate)
    .filter((date) => typeof date === 'string')
    .sort();
  const quizzes = module.activities.filter(({ activityType }) => activityType === ActivityType.QUIZ);
  const assessmentDetails = quizzes.map(({ activityId, name }) => {
    const isTaken = progress.get(activityId)?.isCompleted === true;
    const userScorePercentage = isTaken ? 45 + ((person.userId * 13 + activityId * 7) % 55) : null;
    const result = userScorePercentage === null ? null : userScorePercentage >= PASS_MARK ? 'Pass' : 'Fail';
    return { activityName: name, userScorePercentage, result };
  });
  return {
    module,
    skillName: findSkill(module.skillId, person).name,
    isStarted: completionLevel > 0,
    completionLevel,
    // Those who have not begun were enrolled all the same.
    enrolledOn: enrolment ? (enrolment.startedOn ?? dayAt(-1 - (module.moduleId % 40))) : null,
    completedOn: completionLevel === 100 ? (dates.at(-1) ?? enrolment?.startedOn ?? null) : null,
    assessmentDetails,
  };
}

export const ownFigures = (person: Account) =>
  modulesOf(person)
    .filter(({ moduleId }) => learnerOf(person).enrolments.has(moduleId))
    .map((module) => figuresOf(person, module));

/** Added up over modules; of scores the average, 0 without any. */
export function sumOf(figures: ReturnType<typeof figuresOf>[]) {
  const taken = figures.flatMap(({ assessmentDetails }) => assessmentDetails);
  const scores = taken.flatMap(({ userScorePercentage }) => userScorePercentage ?? []);
  return {
    skillCount: new Set(figures.map(({ module }) => module.skillId)).size,
    moduleCount: figures.length,
    participationCount: figures.filter(({ isStarted }) => isStarted).length,
    completionCount: figures.filter(({ completionLevel }) => completionLevel === 100).length,
    assesmentCount: taken.length,
    passCount: taken.filter(({ result }) => result === 'Pass').length,
    averageScore: scores.length ? scores.reduce((sum, score) => sum + score, 0) / scores.length : 0,
  };
}
