import { type Account, accounts } from '../data/accounts.ts';
import { courseTexts } from '../data/courseTexts.ts';
import type { Module } from '../data/module.ts';
import { enrol, findModule, learnerOf, versionsOf } from '../learning.ts';
import { moduleRecord, versionRecord } from '../records.ts';
import { badRequest, notAllowed, Refusal } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { checkBalance } from '../wallet.ts';
import { askForApproval } from './approvals.ts';

const isEnrolled = (me: Account, { moduleId }: Module) => learnerOf(me).enrolments.has(moduleId);

export function enrolAndPay(me: Account, module: Module, type: number, batchId = 0) {
  if (module.isLockedInJourney) {
    throw new Refusal(403, 'MODULE_LOCKED_IN_JOURNEY', 'This module opens in its journey.');
  }
  if (module.needsApproval && !isEnrolled(me, module)) throw notAllowed();
  if (!isEnrolled(me, module)) checkBalance(me, module);
  enrol(me, module, type, { batchId, price: module.price });
}

const selfEnrol = (moduleId: unknown, me: Account) => {
  const module = findModule(moduleId, me);
  enrolAndPay(me, module, 2);
  return { status: true, moduleId: module.moduleId };
};

const WORKFLOW = '/svc/approval-workflow/api/workflows/entity/:moduleId/entityType/:type';

const colleaguesOf = ({ dbPointer }: Account) => accounts.now.filter((one) => one.dbPointer === dbPointer);

/** Invented learners without an account, the same ones at every start. */
export function inventedLearners({ moduleId }: Module, count: number, me: Account) {
  const people = colleaguesOf(me);
  return Array.from({ length: count }, (_, index) => {
    const first = (moduleId + index) % people.length;
    const last = (moduleId + index * 4 + Math.floor(index / people.length)) % people.length;
    // First and last name of the same person would name a real account: take somebody else's last name.
    const { lastName } = people[first === last ? (last + 1) % people.length : last];
    return { userId: 5000 + index, userDisplayName: `${people[first].firstName} ${lastName}` };
  });
}

/** Everybody who learns a module. The batch of `me` comes first, since the app looks there for its names. */
export function learnersOf(module: Module, completedCount: number, me: Account) {
  const groupOf = (person: Account) => learnerOf(person).enrolments.get(module.moduleId)?.batchId;
  const enrolled = colleaguesOf(me)
    .filter((person) => groupOf(person) !== undefined)
    .sort((one, other) => Number(other === me) - Number(one === me))
    .map((person) => ({
      userId: person.userId,
      userDisplayName: `${person.firstName} ${person.lastName}`,
      isInGroup: groupOf(person) === groupOf(me),
    }));
  const learners = [
    ...enrolled.filter(({ isInGroup }) => isInGroup),
    ...inventedLearners(module, completedCount + 12, me),
    ...enrolled.filter(({ isInGroup }) => !isInGroup),
  ];
  return learners.map(({ userId, userDisplayName }) => ({
    userId,
    userDisplayName,
    totalCount: learners.length,
  }));
}

export const learnerCount = (module: Module, me: Account): number =>
  learnersOf(module, moduleRecord(module, me).completedLearnersCount, me).length;

/** What a module's page says: its sentence, and what the course teaches. */
function describe({ skillId, description }: Module): string {
  const notes = courseTexts[skillId]?.notes ?? [];
  const isWholePage = description.startsWith('<');
  if (isWholePage || notes.length === 0) return description;
  const list = notes.map((note) => `<li>${note}</li>`).join('');
  return `<p>${description}</p><p><b>What you’ll learn</b></p><ul>${list}</ul>`;
}

/** A module's own page, and the ways into it. */
export const enrolmentRoutes = [
  memberRoute('GET', '/main/api/module/getSharedModuleForExploration/:moduleId', ({ params }, me) => {
    const moduleData = moduleRecord(findModule(params.moduleId, me), me);
    const { isEnrolledAlready, isInWaitlist } = moduleData;
    return { moduleData, isEnrolledAlready, isInWaitlist };
  }),
  memberRoute('GET', '/main/api/module/:moduleId/versions', ({ params }, me) => {
    const opened = findModule(params.moduleId, me);
    return opened.versionOf ? [versionRecord(opened)] : versionsOf(opened).map(versionRecord);
  }),
  memberRoute('POST', '/main/api/module/getModulesDescription', ({ bytes }, me) => {
    const ids: unknown = JSON.parse(bytes.toString());
    if (!Array.isArray(ids)) throw badRequest('No modules were named.');
    return ids.map((id) => {
      const module = findModule(id, me);
      return { moduleId: module.moduleId, description: describe(module) };
    });
  }),

  memberRoute('GET', '/main/api/module/enrolltoSelfPacedModule/:moduleId', ({ params }, me) =>
    selfEnrol(params.moduleId, me),
  ),
  memberRoute('GET', '/main/api/module/enrolltoMoocModule/:moduleId', ({ params }, me) =>
    selfEnrol(params.moduleId, me),
  ),
  memberRoute('POST', '/main/api/module/enrolltoLiveModule', ({ body }, me) => selfEnrol(body.moduleId, me)),

  memberRoute('GET', `${WORKFLOW}/entity-mappings`, ({ params }, me) =>
    findModule(params.moduleId, me).needsApproval ? { status: 'ACTIVE', workflowId: 31 } : { status: 'NONE' },
  ),
  memberRoute('POST', `${WORKFLOW}/raise-request`, ({ params, body }, me) => {
    const module = findModule(params.moduleId, me);
    if (!Array.isArray(body.userIds) || body.userIds.some((id) => id !== me.userId)) throw notAllowed();
    // Somebody who is enrolled no longer needs approval.
    if (isEnrolled(me, module)) return false;
    return askForApproval(me, module) ? 'RAISED_REQUEST' : 'REQUEST_ALREADY_EXISTS';
  }),

  memberRoute('GET', '/main/api/myJourney/updateCompletionProgress', ({ query }, me) => {
    findModule(query.get('moduleId'), me);
    return true;
  }),
];
