import type { Account } from '../data/accounts.ts';
import { findSkill, itemsOf, skillsOf } from '../learning.ts';
import { memberRoute } from '../sessions.ts';
import { learnerSkillRecord } from '../skillRecords.ts';
import { competencyLevels, skillStateOf } from '../skillStates.ts';

const countItems = (me: Account, skillId: number) =>
  itemsOf(me).filter(({ skillIds }) => skillIds.includes(skillId)).length;

/** Skills that learners can add, and the details of each. */
export const addSkillRoutes = [
  memberRoute('GET', '/main/api/skills/explore', ({ path, query }, me) => {
    const wanted = query.getAll('programCategoryIds').map(Number);
    const records = skillsOf(me)
      .map((skill) => learnerSkillRecord(skill, me))
      .filter(({ programCategoryId }) => wanted.includes(programCategoryId));
    if (!path.includes('/modular/')) return records;
    // The newer service leaves out skills that the learner has, and counts the content items of others.
    return records
      .filter(({ isEnrolled }) => !isEnrolled)
      .map((record) => ({ ...record, artifactsCount: countItems(me, record.skillId) }));
  }),
  memberRoute('GET', '/svc/skill-learning/api/skills/artifacts/count', (_, me) =>
    skillsOf(me).map(({ skillId }) => ({ skillId, artifactsCount: countItems(me, skillId) })),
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
