import type { Account } from '../data/accounts.ts';
import { type Module, ModuleType } from '../data/module.ts';
import { dayAt, findModule, learnerOf, modulesOf, percentageOf } from '../learning.ts';
import { badRequest, Refusal } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';

const SERVICE = '/svc/selfpaced-module/v1/e-signatures';

const signatures = seeded(() => new Map<string, string>());
const keyOf = (me: Account, moduleId: number) => `${me.userId}/${moduleId}`;

/** Every third of the longer courses counts only after the learner has signed a confirmation. */
const needsSignature = ({ moduleId, moduleType }: Module) =>
  moduleType === ModuleType.SELFPACED && moduleId % 100 >= 10 && moduleId % 3 === 0;

const isPending = (me: Account) => (module: Module) =>
  needsSignature(module) &&
  learnerOf(me).enrolments.has(module.moduleId) &&
  percentageOf(module, me) === 100 &&
  !signatures.now.has(keyOf(me, module.moduleId));

/** Confirmations that learners sign once they have completed a course. */
export const signatureRoutes = [
  memberRoute('GET', `${SERVICE}/user/signatures/pending`, ({ query }, me) => {
    const offset = Number(query.get('offset'));
    const end = offset + Number(query.get('fetchCount'));
    const pending = modulesOf(me).filter(isPending(me));
    return {
      isTruncated: pending.length > end,
      data: pending.slice(offset, end).map(({ moduleId, name, dueInDays }) => ({
        entityId: moduleId,
        entityName: name,
        moduleAssignedDate: learnerOf(me).enrolments.get(moduleId)?.enrolledOn,
        moduleCompletionDueDate: dueInDays === undefined ? null : dayAt(dueInDays),
        pendingSince: dayAt(-3, 15),
      })),
    };
  }),
  memberRoute('GET', `${SERVICE}/entities/users/:userId/signatures`, ({ query }, me) => {
    const module = findModule(query.get('entityId'), me);
    if (!needsSignature(module)) return null;
    return {
      message:
        `I have worked through “${module.name}” myself and have understood it. I know whom to ask when ` +
        'something is unclear, and I will work as it was taught there.',
      userFullName: `${me.firstName} ${me.lastName}`,
      signedOn: signatures.now.get(keyOf(me, module.moduleId)) ?? null,
    };
  }),
  memberRoute('PUT', `${SERVICE}/entities/user/signatures`, ({ body }, me) => {
    const module = findModule(body.entityId, me);
    if (percentageOf(module, me) < 100) throw new Refusal(409, 'NOT_COMPLETED', 'Complete the module first.');
    if (Number.isNaN(Date.parse(body.signedOnUTC))) throw badRequest('The time of the signature is missing.');
    signatures.now.set(keyOf(me, module.moduleId), body.signedOnUTC);
    return { status: true };
  }),
];
