import type { Account } from '../data/accounts.ts';
import type { Skill } from '../data/skills.ts';
import { findSkill, learnerOf, skillsOf } from '../learning.ts';
import { programIdOf, skillRecord } from '../records.ts';
import { badRequest, notAllowed } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { competencyLevels, ownSkillsOf, setLevel } from '../skillStates.ts';

type SkillRecord = ReturnType<typeof skillRecord>;

/** Where skills are grouped by program, their cards show only a picture, which then has the name on it. */
const listedRecord = (skill: Skill, me: Account): SkillRecord => {
  const record = skillRecord(skill, me);
  return me.entitlements?.isProgramGroupingAvailable
    ? { ...record, imageUrl: `{origin}/assets/skills/${skill.skillId}.svg` }
    : record;
};

/** Program id 0 stands for every program. */
const listRoute = (name: string, listed: (me: Account) => Skill[], fits: (record: SkillRecord) => boolean) =>
  memberRoute('GET', `/main/api/skill/${name}/:programId`, ({ params }, me) =>
    listed(me)
      .map((skill) => listedRecord(skill, me))
      .filter((record) => fits(record) && [0, record.programId].includes(Number(params.programId))),
  );

/** Source of skills picked from the list of new ones: if the learner has one of them, none is added. */
const BY_CHOICE = 1;

const isPaid = ({ skillId }: SkillRecord) => skillId % 5 === 0;

/** The learner's skills and the programs that they belong to. */
export const skillRoutes = [
  listRoute('getSkillsForLearner', ownSkillsOf, () => true),
  listRoute('getFreeSkillsForLearner', skillsOf, (record) => !isPaid(record)),
  listRoute('getPaidSkillsForLearner', skillsOf, isPaid),
  listRoute(
    'getCompletedSkillsForLearner',
    ownSkillsOf,
    ({ completionPercentage }) => completionPercentage === 100,
  ),

  memberRoute('GET', '/main/api/program/getProgramsForLearner', (_, me) => {
    const own = ownSkillsOf(me);
    const first = own.filter(
      (skill, index) => own.findIndex((one) => one.program === skill.program) === index,
    );
    return first.map((skill) => {
      const { programCategoryId, programCategoryName } = skillRecord(skill, me);
      return {
        programId: programIdOf(skill),
        name: skill.program,
        imageUrl: `{origin}/assets/programs/${skill.motif}-${skill.skillId + 4}.svg`,
        skillCount: own.filter(({ program }) => program === skill.program).length,
        deliveryModel: 3,
        programCategoryId,
        programCategoryName,
        authorUserId: 0,
        isAccessible: true,
      };
    });
  }),
  memberRoute('GET', '/main/api/skill/getSkillById/:skillId', ({ params }, me) =>
    skillRecord(findSkill(params.skillId, me), me),
  ),

  memberRoute('POST', '/main/api/skill/mapSpecificSkillsToUser', ({ body }, me) => {
    if (!Array.isArray(body.skills)) throw badRequest('No skills were named.');
    if (!me.contexts.includes(Number(body.userContext))) throw notAllowed();
    const isTaken = ({ skillId }: { skillId: number }) => learnerOf(me).skills.has(Number(skillId));
    if (body.enrollmentSource === BY_CHOICE && body.skills.some(isTaken)) return false;
    for (const { skillId, competencyLevel } of body.skills) {
      const skill = findSkill(skillId, me);
      const { skills } = learnerOf(me);
      skills.set(skill.skillId, {
        ...skills.get(skill.skillId),
        isSelfEnrolled: body.isSelfEnrolled === true,
      });
      if (competencyLevels.some(({ level }) => level === competencyLevel)) {
        setLevel(me, skill.skillId, competencyLevel);
      }
    }
    return { status: true };
  }),
];
