import type { Account } from '../data/accounts.ts';
import { findSkill, itemsOf, learnerOf, modulesOf, percentageOf } from '../learning.ts';
import { moduleRecord, skillRecord } from '../records.ts';
import { badRequest, notAllowed } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { competencyLevels, skillStateOf } from '../skillStates.ts';

const LEARNING = '/svc/skill-learning/api';
const ROLE = 'Learner';

const ownModulesOf = (me: Account, skillId: number) =>
  modulesOf(me).filter(
    (module) => module.skillId === skillId && learnerOf(me).enrolments.has(module.moduleId),
  );

const countOf = (shares: number[]) => ({
  totalCount: shares.length,
  completedCount: shares.filter((share) => share === 100).length,
});

function metricsOf(me: Account, skillId: number) {
  const { level, target, score, minutes, targetMinutes } = skillStateOf(me, skillId);
  const { items } = learnerOf(me);
  const ownItems = itemsOf(me).filter(({ id, skillIds }) => items.has(id) && skillIds.includes(skillId));
  return {
    modules: countOf(ownModulesOf(me, skillId).map((module) => percentageOf(module, me))),
    artifacts: countOf(ownItems.map(({ id }) => items.get(id)!)),
    degree360AssessmentScore: Math.max(score - 6, 0),
    learningAgilityScore: Math.min(score + 9, 100),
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
      userSkillRoleName: ROLE,
      proficiency: competencyLevels.map(({ level, levelName, levelDescription }) => ({
        levelId: level,
        level: levelName,
        description: levelDescription,
      })),
    };
  }),
  memberRoute('GET', `${LEARNING}/skillScores/:skillId`, ({ params, query }, me) => {
    const { skillId } = findSkill(params.skillId, me);
    const skillScore = skillStateOf(me, skillId).score;
    return query.get('includeLearningMetrics') === 'true'
      ? { skillScore, ...metricsOf(me, skillId) }
      : { skillScore };
  }),
  memberRoute('GET', '/main/api/module/getSkillDetailsSummaryForLearner/:skillId', ({ params }, me) =>
    ownModulesOf(me, findSkill(params.skillId, me).skillId).map((module) => moduleRecord(module, me)),
  ),
  memberRoute('GET', '/main/api/skill/unmapParticipantFromSkill/:skillId/:userId/:role', ({ params }, me) => {
    const { skillId } = findSkill(params.skillId, me);
    if (Number(params.userId) !== me.userId) throw notAllowed();
    const { skills, enrolments } = learnerOf(me);
    if (params.role !== ROLE) throw badRequest('There is no such role.');
    if (!skills.get(skillId)?.isSelfEnrolled) throw notAllowed();
    for (const { moduleId } of ownModulesOf(me, skillId)) enrolments.delete(moduleId);
    skills.delete(skillId);
    return { status: true };
  }),
];
