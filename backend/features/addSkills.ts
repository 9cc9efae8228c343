import { findSkill, itemsOf, skillsOf } from '../learning.ts';
import { memberRoute } from '../sessions.ts';
import { competencyLevels, learnerSkillRecord, skillStateOf } from '../skillStates.ts';

/** What there is for each skill before it is chosen, and one skill in depth afterwards. */
export const addSkillRoutes = [
  memberRoute('GET', '/svc/skill-learning/api/skills/artifacts/count', (_, me) =>
    skillsOf(me).map(({ skillId }) => ({
      skillId,
      artifactsCount: itemsOf(me).filter(({ skillIds }) => skillIds.includes(skillId)).length,
    })),
  ),
  memberRoute('GET', '/svc/lxp-skill/v1/skills/:skillId/learner/details', ({ params }, me) => {
    const skill = findSkill(params.skillId, me);
    const { level, target, minutes, targetMinutes } = skillStateOf(me, skill.skillId);
    return {
      ...learnerSkillRecord(skill, me),
      proficiency: {
        current: level,
        target,
        careerTarget: Math.min(target + 1, competencyLevels.length),
      },
      proficiencyDescriptions: competencyLevels.map(({ level: levelId, levelName, levelDescription }) => ({
        levelId,
        level: levelName,
        description: levelDescription,
        knowledge: '',
      })),
      learningMinutes: { completed: minutes, target: targetMinutes },
    };
  }),
];
