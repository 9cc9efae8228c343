import { findSkill, learnerOf, skillsOf } from '../learning.ts';
import { programIdOf } from '../records.ts';
import { badRequest } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import {
  competencyLevels,
  learnerSkillRecord,
  ownSkillsOf,
  skillProgressOf,
  skillStateOf,
} from '../skillStates.ts';

const LEARNING = '/svc/skill-learning/api';
const SKILLS = '/svc/lxp-skill/v1';

function readLevel(body: unknown): number {
  const level = Number(body);
  if (!competencyLevels.some((one) => one.level === level)) throw badRequest('There is no such level.');
  return level;
}

/** What learners know, want to learn and have reached. */
export const mySkillRoutes = [
  memberRoute('GET', `${LEARNING}/skillScores`, (_, me) =>
    ownSkillsOf(me).map((skill) => ({
      skillId: skill.skillId,
      programId: programIdOf(skill),
      skillScore: skillStateOf(me, skill.skillId).score,
    })),
  ),
  memberRoute('GET', `${LEARNING}/skillScores/:skillId`, ({ params }, me) => ({
    skillScore: skillStateOf(me, findSkill(params.skillId, me).skillId).score,
  })),
  memberRoute('GET', `${LEARNING}/skills/user/:userId/program-category`, (_, me) =>
    ownSkillsOf(me).map((skill) => learnerSkillRecord(skill, me)),
  ),
  memberRoute('GET', `${LEARNING}/skills/personalised`, ({ query }, me) => ({
    skills: ownSkillsOf(me).map((skill) => learnerSkillRecord(skill, me)),
    roleDetails: query.get('includeUserRoleInfo') === 'true' ? { roleName: me.jobTitle } : null,
  })),
  ...['/main', '/main/modular'].map((base) =>
    memberRoute('GET', `${base}/api/skills/explore`, ({ query }, me) => {
      const wanted = query.getAll('programCategoryIds').map(Number);
      return skillsOf(me)
        .map((skill) => learnerSkillRecord(skill, me))
        .filter(({ programCategoryId }) => wanted.includes(programCategoryId));
    }),
  ),
  memberRoute(
    'PATCH',
    `${LEARNING}/skills/:skillId/users/:userId/competencyLevel`,
    ({ params, body }, me) => {
      const { skillId } = findSkill(params.skillId, me);
      const level = readLevel(body);
      Object.assign(skillStateOf(me, skillId), { level, startLevel: level, minutes: 0 });
      return { status: true };
    },
  ),
  memberRoute(
    'POST',
    `${LEARNING}/skills/:skillId/users/:userId/skill-progress/update`,
    ({ params, body }, me) => {
      const { skillId } = findSkill(params.skillId, me);
      skillStateOf(me, skillId).level = readLevel(body);
      return { status: true };
    },
  ),
  memberRoute('POST', `${LEARNING}/skills/:skillId/user/:userId/is-pinned`, ({ params, body }, me) => {
    skillStateOf(me, findSkill(params.skillId, me).skillId).isPinned = body.isSkillPinned === true;
    return { status: true };
  }),
  memberRoute('GET', `${SKILLS}/skill-progress/:skillId`, ({ params }, me) =>
    skillProgressOf(me, findSkill(params.skillId, me).skillId),
  ),
  memberRoute('POST', `${SKILLS}/skill-progress/bulk`, ({ body }, me) =>
    (Array.isArray(body) ? body : [])
      .filter((skillId) => learnerOf(me).skills.has(Number(skillId)))
      .map((skillId) => skillProgressOf(me, Number(skillId))),
  ),
  memberRoute('GET', '/svc/evaluation/api/skills/competency-levels', () => competencyLevels),
];
