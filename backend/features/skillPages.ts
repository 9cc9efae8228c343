import type { Account } from '../data/accounts.ts';
import { type Module, ModuleType } from '../data/module.ts';
import { fieldDefinitions } from '../data/userFields.ts';
import { findSkill, inSkill, lastOpenedOn, learnerOf, ownInSkill, skillsOf } from '../learning.ts';
import { moduleRecord, skillRecord } from '../records.ts';
import { badRequest, notAllowed } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { competencyLevels } from '../skillStates.ts';
import { measuredPerson } from './metrics.ts';

const ROLE = 'Learner';

/** Dates by which modules are sorted, as texts. Modules without one come last in both directions. */
const dates: Record<string, (me: Account, module: Module) => string> = {
  dueDate: (me, module) => moduleRecord(module, me).moduleDueDate,
  enrollmentDate: (me, { moduleId }) => learnerOf(me).enrolments.get(moduleId)?.enrolledOn ?? '',
  recentlyAccessed: (me, module) => lastOpenedOn(module, me),
};

function sorted(me: Account, modules: Module[], sortOrder: string): Module[] {
  const key = sortOrder.replace(/Desc$/, '');
  if (key === '') return modules;
  if (!Object.hasOwn(dates, key)) throw badRequest('Modules cannot be sorted like this.');
  const isDescending = key !== sortOrder || key === 'recentlyAccessed';
  const rows = modules.map((module) => ({ module, date: dates[key](me, module) }));
  const direction = isDescending ? -1 : 1;
  return rows
    .sort((first, second) => {
      if (!first.date || !second.date) return Number(!first.date) - Number(!second.date);
      return direction * first.date.localeCompare(second.date);
    })
    .map(({ module }) => module);
}

/** The skills that a business unit asks of its people, by the unit's id. */
const skillsOfUnit: Record<string, { skillId: number; isMandatory: boolean; competencyLevel: number }[]> = {
  1: [
    { skillId: 50, isMandatory: true, competencyLevel: 2 },
    { skillId: 48, isMandatory: false, competencyLevel: 1 },
  ],
  2: [{ skillId: 43, isMandatory: true, competencyLevel: 2 }],
  3: [{ skillId: 49, isMandatory: false, competencyLevel: 3 }],
};

/** The page of one skill, and choosing further skills. */
export const skillPageRoutes = [
  memberRoute('GET', '/main/api/skill/getSkillDetailsById/:skillId/:userContext', ({ params }, me) => {
    const found = skillsOf(me).find(({ skillId }) => skillId === Number(params.skillId));
    // An unknown skill isn't an error: the app itself says that it is gone.
    if (!found) return {};
    const skill = skillRecord(found, me);
    return {
      skill,
      modulesCount: ownInSkill(me, found.skillId).length,
      isSelfEnrolled: skill.isSelfEnrolled,
      completionPercentage: skill.completionPercentage,
      enrolledLearnerCount: skill.learnersCount,
      userSkillRoleName: ROLE,
    };
  }),
  memberRoute(
    'GET',
    '/main/api/skill/unmapParticipantFromSkill/:skillId/:userId/:roleName',
    ({ params }, me) => {
      const { skillId } = findSkill(params.skillId, me);
      const { skills, enrolments } = learnerOf(me);
      if (Number(params.userId) !== me.userId || !skills.get(skillId)?.isSelfEnrolled) throw notAllowed();
      if (params.roleName !== ROLE) throw badRequest('There is no such role.');
      for (const module of ownInSkill(me, skillId)) {
        if (module.skillId === skillId) enrolments.delete(module.moduleId);
      }
      skills.delete(skillId);
      return { status: true };
    },
  ),
  memberRoute(
    'GET',
    '/main/api/module/getSkillDetailsSummaryForLearner/:skillId',
    ({ params, query }, me) => {
      const own = ownInSkill(me, findSkill(params.skillId, me).skillId);
      return sorted(me, own, query.get('sortOrder') ?? '').map((module) => moduleRecord(module, me));
    },
  ),
  memberRoute('GET', '/main/api/module/getSkillDetailsSummaryForExplore/:skillId', ({ params }, me) =>
    inSkill(me, findSkill(params.skillId, me).skillId)
      .filter(({ isClosed }) => !isClosed)
      .sort(
        (first, second) =>
          Number(first.moduleType === ModuleType.MOOC) - Number(second.moduleType === ModuleType.MOOC),
      )
      .map((module) => moduleRecord(module, me)),
  ),

  memberRoute('GET', '/main/api/skill/getSkillExplorationDataForLearner/:withFields', (_, me) => ({
    skillsData: skillsOf(me).map((skill) => ({
      ...skillRecord(skill, me),
      competencyLevel: 0,
      competencyLevels,
      isEnrolled: learnerOf(me).skills.has(skill.skillId),
    })),
    userDefinedFields: fieldDefinitions,
  })),
  memberRoute('POST', '/main/api/skill/getSkillAssignmentsForUDFValues', ({ body, query }, me) => {
    if (!Array.isArray(body)) throw badRequest('No fields were named.');
    // With a `userId`, the app asks for the skills of a person who is coached.
    const userId = Number(query.get('userId'));
    if (userId) {
      const person = measuredPerson(userId, me);
      const isTaken = ({ skillId }: { skillId: number }) => learnerOf(person).skills.has(skillId);
      return skillsOf(person)
        .filter(isTaken)
        .map((skill) => skillRecord(skill, person));
    }
    const unit = body.find(({ fieldId }) => fieldId === 1)?.fieldValue;
    const known = new Set(skillsOf(me).map(({ skillId }) => skillId));
    return (skillsOfUnit[unit] ?? []).filter(({ skillId }) => known.has(skillId));
  }),
];
