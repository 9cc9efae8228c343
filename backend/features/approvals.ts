import { type Account, accountById, findAccount } from '../data/accounts.ts';
import { approvalSeeds } from '../data/approvals.ts';
import { type Module, ModuleType } from '../data/module.ts';
import { userFieldsOf } from '../data/userFields.ts';
import { enrol, findModule } from '../learning.ts';
import { requestAnswered } from '../noticeTexts.ts';
import { badRequest, type Call, notAllowed, notFound } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { INVENTED } from './leaderboard.ts';
import { notify } from './notifications.ts';
import { colleagueOf, readablePerson } from './profile.ts';

const WORKFLOWS = '/svc/approval-workflow/api/workflows';
const WORKFLOW_ID = 31;
const DAY = 86_400_000;
const OUTSIDE = 'EXTERNAL_TRAININGS';

interface Request {
  learner: Account;
  entityId: number;
  entityName: string;
  entityType: string;
  raisedOn: number;
  status: 'IN_PROGRESS' | 'ACCEPTED' | 'DECLINED';
  answeredOn?: number;
  comments?: string;
}

const entityTypes: Record<number, string> = {
  [ModuleType.SELFPACED]: 'SELF_PACED_MODULE',
  [ModuleType.LIVE]: 'LIVE_MODULE',
  [ModuleType.MOOC]: 'MOOC_MODULE',
  [ModuleType.CLASSROOM]: 'ILT',
};

const requests = seeded(() =>
  approvalSeeds.map(({ learner: userName, entityId, name, daysAgo, answer, comments }): Request => {
    const learner = findAccount(userName)!;
    const module = name === undefined ? findModule(entityId, learner) : null;
    const raisedOn = Date.now() - daysAgo * DAY;
    return {
      learner,
      entityId,
      entityName: name ?? module?.name ?? '',
      entityType: module ? entityTypes[module.moduleType] : OUTSIDE,
      raisedOn,
      status: answer ?? 'IN_PROGRESS',
      answeredOn: answer && raisedOn + DAY,
      comments,
    };
  }),
);

const isOpen = ({ status }: Request) => status === 'IN_PROGRESS';

/** False when the learner has asked already. */
export function askForApproval(learner: Account, { moduleId, name, moduleType }: Module): boolean {
  const isAsked = requests.now.some(
    (one) => isOpen(one) && one.learner === learner && one.entityId === moduleId,
  );
  if (isAsked) return false;
  requests.now.push({
    learner,
    entityId: moduleId,
    entityName: name,
    entityType: entityTypes[moduleType],
    raisedOn: Date.now(),
    status: 'IN_PROGRESS',
  });
  return true;
}

const nameOf = ({ firstName, lastName }: Account) => `${firstName} ${lastName}`;
const dateOf = (time?: number) => time && new Date(time).toISOString();

function requestRecord(request: Request) {
  const { learner, entityId, entityName, entityType, raisedOn, status, answeredOn, comments } = request;
  const approver = learner.managerId === null ? undefined : accountById(learner.managerId);
  return {
    workflowId: WORKFLOW_ID,
    entityId,
    entityName,
    entityType,
    userId: learner.userId,
    userDisplayName: nameOf(learner),
    requestedById: learner.userId,
    requestedByName: nameOf(learner),
    age: Math.floor((Date.now() - raisedOn) / DAY),
    approverMappings: [
      {
        orderNo: 1,
        approverId: approver?.userId,
        approverName: approver ? nameOf(approver) : 'Unassigned Approver',
        status,
        requestedDate: dateOf(raisedOn),
        respondedDate: dateOf(answeredOn),
        comments,
      },
    ],
  };
}

function listRequests({ query }: Call, me: Account, isWanted: (request: Request) => boolean) {
  const isLearner = query.get('isLearner') === 'true';
  if (!isLearner && Number(query.get('ApproverId')) !== me.userId) throw notAllowed();
  const text = (query.get('SearchText') ?? '').toLowerCase();
  const offset = Number(query.get('offset'));
  const end = offset + Number(query.get('limit'));
  const found = requests.now
    .filter((one) => isWanted(one) && (isLearner ? one.learner === me : one.learner.managerId === me.userId))
    .filter(({ learner, entityName }) => `${nameOf(learner)} ${entityName}`.toLowerCase().includes(text))
    .sort(
      (first, second) =>
        nameOf(first.learner).localeCompare(nameOf(second.learner)) || second.raisedOn - first.raisedOn,
    );
  return { data: found.slice(offset, end).map(requestRecord), isTruncated: found.length > end };
}

/** Requests of learners for trainings, and the answers of their managers. */
export const approvalRoutes = [
  memberRoute('GET', `${WORKFLOWS}/request`, (call, me) => listRequests(call, me, isOpen)),
  memberRoute('GET', `${WORKFLOWS}/history`, (call, me) => listRequests(call, me, (one) => !isOpen(one))),
  memberRoute('POST', `${WORKFLOWS}/:workflowId/approval-action`, ({ params, body }, me) => {
    const request = requests.now.find(
      (one) => isOpen(one) && one.learner.userId === body.userId && one.entityId === Number(body.entityId),
    );
    if (!request || Number(params.workflowId) !== WORKFLOW_ID) throw notFound('This request');
    const { learner, entityId, entityType } = request;
    if (learner.managerId !== me.userId) throw notAllowed();
    if (!['APPROVED', 'REJECTED'].includes(body.action)) throw badRequest('This is not an answer.');
    const isApproved = body.action === 'APPROVED';
    Object.assign(request, {
      status: isApproved ? 'ACCEPTED' : 'DECLINED',
      answeredOn: Date.now(),
      comments: body.comments,
    });
    if (isApproved && entityType !== OUTSIDE) enrol(learner, findModule(entityId, learner), 1);
    notify(learner, requestAnswered(entityId, request.entityName, isApproved));
    return true;
  }),
  memberRoute('GET', '/main/api/usermanagement/getUserDetails', ({ query }, me) => {
    const userId = Number(query.get('inputUserId'));
    // Colleagues may read this record of one another. Invented people get that of the account behind them.
    const isPublic = query.get('checkForAdminAccess') === 'false';
    const person = isPublic ? colleagueOf(me, userId % INVENTED) : readablePerson(userId, me);
    return { userName: person.userName, organizationalMetaDataFields: userFieldsOf(person) };
  }),
];
