import { findSkill, learnerOf, skillRecord, skillsOf } from '../learning.ts';
import { badRequest, notAllowed } from '../router.ts';
import { memberRoute } from '../sessions.ts';

/** The learner's skills. */
export const skillRoutes = [
  // 0 stands for every program.
  memberRoute('GET', '/main/api/skill/getSkillsForLearner/:programId', ({ params }, me) =>
    skillsOf(me)
      .filter(({ skillId }) => learnerOf(me).skills.has(skillId))
      .map((skill) => skillRecord(skill, me))
      .filter(({ programId }) => [0, programId].includes(Number(params.programId))),
  ),

  memberRoute('GET', '/main/api/skill/getSkillById/:skillId', ({ params }, me) =>
    skillRecord(findSkill(params.skillId, me), me),
  ),

  memberRoute('POST', '/main/api/skill/mapSpecificSkillsToUser', ({ body }, me) => {
    if (!Array.isArray(body.skills)) throw badRequest('No skills were named.');
    if (!me.contexts.includes(Number(body.userContext))) throw notAllowed();
    for (const { skillId } of body.skills) {
      const skill = findSkill(skillId, me);
      learnerOf(me).skills.set(skill.skillId, { isSelfEnrolled: body.isSelfEnrolled === true });
    }
    return { status: true };
  }),
];
