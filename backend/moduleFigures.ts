import type { Account } from './data/accounts.ts';
import type { Module } from './data/module.ts';
import { completedOn, findSkill, learnerOf, modulesOf, percentageOf } from './learning.ts';
import { isQuiz, passMarkOf } from './quizScores.ts';

/** One person's figures for one module. Every report takes them from here, so that all show the same. */
export function figuresOf(person: Account, module: Module) {
  const { enrolments, progress } = learnerOf(person);
  const enrolment = enrolments.get(module.moduleId);
  const completionLevel = percentageOf(module, person);
  const assessmentDetails = module.activities.filter(isQuiz).map((activity) => {
    const userScorePercentage = progress.get(activity.activityId)?.score ?? null;
    const hasPassed = userScorePercentage !== null && userScorePercentage >= passMarkOf(activity);
    const result = userScorePercentage === null ? null : hasPassed ? 'Pass' : 'Fail';
    return { activityName: activity.name, userScorePercentage, result };
  });
  return {
    module,
    skillName: findSkill(module.skillId, person).name,
    isStarted: completionLevel > 0,
    completionLevel,
    enrolledOn: enrolment?.enrolledOn ?? null,
    completedOn: completedOn(module, person),
    assessmentDetails,
  };
}

export const ownFigures = (person: Account) =>
  modulesOf(person)
    .filter(({ moduleId }) => learnerOf(person).enrolments.has(moduleId))
    .map((module) => figuresOf(person, module));

/** Totals over several modules. `averageScore` is 0 without any scores. */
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
