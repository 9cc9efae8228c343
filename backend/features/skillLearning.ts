import type { Account } from '../data/accounts.ts';
import { findSkill, itemsOf, learnerOf, modulesOf, percentageOf } from '../learning.ts';
import { skillRecord } from '../records.ts';
import { memberRoute } from '../sessions.ts';
import { competencyLevels, partScoresOf, scoreOf, skillStateOf } from '../skillStates.ts';

const LEARNING = '/svc/skill-learning/api';

const ownModulesOf = (me: Account, id: number) =>
  modulesOf(me).filter(
    ({ moduleId, skillId, otherSkills = [] }) =>
      [skillId, ...otherSkills].includes(id) && learnerOf(me).enrolments.has(moduleId),
  );

const countOf = (shares: number[]) => ({
  totalCount: shares.length,
  completedCount: shares.filter((share) => share === 100).length,
});

function metricsOf(me: Account, skillId: number) {
  const { level, target, minutes, targetMinutes } = skillStateOf(me, skillId);
  const { degree360, learningAgility } = partScoresOf(me, skillId);
  const { items } = learnerOf(me);
  const ownItems = itemsOf(me).filter(({ id, skillIds }) => items.has(id) && skillIds.includes(skillId));
  return {
    modules: countOf(ownModulesOf(me, skillId).map((module) => percentageOf(module, me))),
    artifacts: countOf(ownItems.map(({ id }) => items.get(id)!)),
    degree360AssessmentScore: degree360,
    learningAgilityScore: learningAgility,
    learningHours: { current: minutes / 60, target: targetMinutes / 60 },
    proficiency: {
      current: level ?? 0,
      target,
      careerTarget: skillId % 3 ? 0 : Math.min(target + 1, competencyLevels.length),
    },
  };
}

/** What a learner does and has reached within one skill. */
export const skillLearningRoutes = [
  memberRoute('GET', `${LEARNING}/skills/skillDetails/:skillId`, ({ params }, me) => {
    const skill = findSkill(params.skillId, me);
    return {
      ...skillRecord(skill, me),
      userSkillRoleName: 'Learner',
      proficiency: competencyLevels.map(({ level, levelName, levelDescription }) => ({
        levelId: level,
        level: levelName,
        description: levelDescription,
      })),
    };
  }),
  memberRoute('GET', `${LEARNING}/skillScores/:skillId`, ({ params, query }, me) => {
    const { skillId } = findSkill(params.skillId, me);
    const skillScore = scoreOf(me, skillId);
    return query.get('includeLearningMetrics') === 'true'
      ? { skillScore, ...metricsOf(me, skillId) }
      : { skillScore };
  }),
];
