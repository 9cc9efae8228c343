import type {
  OJTStatus,
  OJTVerificationCodeType,
  OJTVerificationResult,
} from '../../src/manager/ojtVocabulary.ts';
import { type Account, accountById, findAccount } from '../data/accounts.ts';
import { ojtConfiguration } from '../data/applicationSettings.ts';
import { type TrainingSeed, trainingPlans, trainingSeeds } from '../data/ojts.ts';
import { webApps } from '../data/webApps.ts';
import { dayAt } from '../learning.ts';
import { trainingAssigned, trainingCompleted } from '../noticeTexts.ts';
import { badRequest, notAllowed, notFound } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { isManagedBy } from '../team.ts';
import { notify } from './notifications.ts';

const SERVICE = '/svc/ojt';
const MINUTE = 60_000;
const DAYS_BETWEEN_ATTEMPTS = 7;

interface Training {
  plan: (typeof trainingPlans)[number];
  learner: Account;
  evaluator: Account;
  status: OJTStatus;
  progress: number;
  /** The points of the check list that were ticked when the evaluator finished it. */
  ticks?: string[];
  attempts: number;
  /** Result of the current attempt, in per cent. */
  score: number;
  assignedOn: string;
  completedOn: string | null;
  reattemptOn: string | null;
}

interface Code {
  training: Training;
  type: OJTVerificationCodeType;
  otp: number;
  expiresAt: number;
}

function trainingOf(seed: TrainingSeed): Training {
  const { status = 'NOT_STARTED', completedDaysAgo } = seed;
  return {
    plan: trainingPlans.find(({ id }) => id === seed.plan)!,
    learner: findAccount(seed.learner)!,
    evaluator: findAccount(seed.evaluator)!,
    status,
    progress: seed.progress ?? (completedDaysAgo === undefined ? 0 : 100),
    attempts: completedDaysAgo === undefined ? 0 : 1,
    score: seed.score,
    assignedOn: dayAt(-seed.assignedDaysAgo),
    completedOn: completedDaysAgo === undefined ? null : dayAt(-completedDaysAgo),
    reattemptOn: status === 'AWAIT_REATTEMPT' ? dayAt(DAYS_BETWEEN_ATTEMPTS - completedDaysAgo!) : null,
  };
}

const trainings = seeded(() => trainingSeeds.map(trainingOf));
/** Verification codes by the learner's id: a learner has one at a time. */
const codes = seeded(() => new Map<number, Code>());

const nameOf = ({ firstName, lastName }: Account) => `${firstName} ${lastName}`;
const isGraded = ({ plan }: Training) => plan.passCriteria !== undefined;
const hasPassed = ({ plan, score }: Training) => score >= (plan.passCriteria ?? 0);

function recordOf(training: Training) {
  const { plan, learner, evaluator, status, progress, attempts, assignedOn } = training;
  const hasResult = isGraded(training) && training.completedOn !== null;
  return {
    id: plan.id,
    name: plan.name,
    venue: plan.venue,
    objectives: plan.objectives,
    evaluationId: plan.id,
    evaluateeId: learner.userId,
    evaluatorId: evaluator.userId,
    userName: nameOf(learner),
    evaluatorName: nameOf(evaluator),
    status,
    toDisableAction: false,
    assignedOn,
    completedOn: training.completedOn,
    reattemptOn: training.reattemptOn,
    dueInDays: plan.dueInDays,
    dueDate: new Date(Date.parse(assignedOn) + plan.dueInDays * 24 * 60 * MINUTE).toISOString(),
    attemptCount: attempts,
    ...(hasResult && { score: training.score, attemptResult: hasPassed(training) }),
    passSetting: { isGrading: isGraded(training), passCriteria: plan.passCriteria ?? 0 },
    completionProgress: progress,
  };
}

/** Finds a training for its evaluator, who alone may change its state. */
function conductedBy(me: Account, ojtId: unknown, evaluateeId: unknown): Training {
  const found = trainings.now.find(
    (one) => one.plan.id === Number(ojtId) && one.learner.userId === Number(evaluateeId),
  );
  if (!found) throw notFound('This training');
  if (found.evaluator !== me) throw notAllowed();
  return found;
}

const liveCodeOf = ({ userId }: Account) => {
  const code = codes.now.get(userId);
  return code && code.expiresAt > Date.now() ? code : undefined;
};

/** Issues a code to start or end a session. A valid code of the other type must be used or expire first. */
function issueCode(training: Training, type: OJTVerificationCodeType) {
  const { learner, evaluator } = training;
  const live = liveCodeOf(learner);
  if (evaluator.trainsWithoutCodes || (live && live.type !== type)) return;
  const least = 10 ** (ojtConfiguration.otpDigits - 1);
  const otp = least + Math.floor(Math.random() * 9 * least);
  const expiresAt = Date.now() + ojtConfiguration.otpValidity * MINUTE;
  codes.now.set(learner.userId, { training, type, otp, expiresAt });
}

function checkCode(training: Training, type: OJTVerificationCodeType, otp: unknown): OJTVerificationResult {
  if (training.evaluator.trainsWithoutCodes) return 'VERIFIED';
  const live = liveCodeOf(training.learner);
  if (!live) return 'EXPIRED';
  if (live.type !== type) return 'OTHER_TYPE_ALIVE';
  return live.training === training && live.otp === otp ? 'VERIFIED' : 'INVALID';
}

function conclude(training: Training) {
  training.completedOn = new Date().toISOString();
  training.attempts += 1;
  training.status = hasPassed(training) ? 'CONCLUDED' : 'READY_REATTEMPT';
}

/** Assigns a training of a journey to a learner who hasn't got it yet. */
export function assignTraining(ojtId: number, evaluatorId: number, learner: Account): void {
  const plan = trainingPlans.find(({ id }) => id === ojtId);
  const evaluator = accountById(evaluatorId);
  if (!plan || !evaluator) throw notFound('This training');
  if (trainings.now.some((one) => one.plan === plan && one.learner === learner)) return;
  trainings.now.unshift(
    trainingOf({
      plan: ojtId,
      learner: learner.userName,
      evaluator: evaluator.userName,
      assignedDaysAgo: 0,
      score: 0,
    }),
  );
  notify(learner, trainingAssigned(plan, evaluator));
}

export const hasCompletedTraining = (ojtId: number, learner: Account): boolean =>
  trainings.now.some((one) => one.plan.id === ojtId && one.learner === learner && one.status === 'COMPLETED');

/** The web app for trainings calls this once every point of the check list has its answer. */
export function finishCheckList({ ojt, values }: Record<string, any>, me: Account): void {
  // Managers open the same web app as a dashboard, without a training.
  if (!ojt) return;
  const training = conductedBy(me, ojt.id, ojt.evaluateeId);
  if (training.status !== 'IN_PROGRESS') throw badRequest('This session is not open.');
  training.progress = 100;
  training.ticks = Object.values<string>(values ?? {});
  training.score = Math.round((training.ticks.length / webApps.ojt.view.fields!.length) * 100);
  issueCode(training, 'CONCLUDE');
}

/** The points ticked in a training's check list; undefined until the evaluator has finished it. */
export const ticksOf = ({ id, evaluateeId }: { id: number; evaluateeId: number }): string[] | undefined =>
  trainings.now.find(({ plan, learner }) => plan.id === Number(id) && learner.userId === Number(evaluateeId))
    ?.ticks;

/** The trainings of everybody below a manager. */
export const trainingsUnder = ({ userId }: Account) =>
  trainings.now
    .filter(({ learner }) => isManagedBy(learner, userId))
    .map(({ plan, learner, progress }) => ({ name: plan.name, learnerName: nameOf(learner), progress }));

/** Trainings on the job: a learner and an evaluator go through each together. */
export const ojtRoutes = [
  memberRoute('GET', `${SERVICE}/count`, (_, me) => {
    const count = (side: 'learner' | 'evaluator', isDone: boolean) =>
      trainings.now.filter((one) => one[side] === me && (one.status === 'COMPLETED') === isDone).length;
    return {
      current: { take: count('learner', false), conduct: count('evaluator', false) },
      history: { take: count('learner', true), conduct: count('evaluator', true) },
    };
  }),
  memberRoute('GET', SERVICE, ({ query }, me) => {
    const isTaking = query.get('type') === 'TAKE';
    const status = query.get('status');
    const text = (query.get('searchText') ?? '').toLowerCase();
    const offset = Number(query.get('offset'));
    const end = offset + Number(query.get('fetchCount'));
    const found = trainings.now.filter((one) => {
      const { learner, evaluator, plan } = one;
      const [own, other] = isTaking ? [learner, evaluator] : [evaluator, learner];
      return (
        own === me &&
        (status ? one.status === status : one.status !== 'COMPLETED') &&
        `${plan.name} ${nameOf(other)}`.toLowerCase().includes(text)
      );
    });
    return { data: found.slice(offset, end).map(recordOf), isTruncated: found.length > end };
  }),
  memberRoute('GET', `${SERVICE}/verificationcodes`, (_, me) => {
    const live = liveCodeOf(me);
    if (!live) return null;
    const { plan, evaluator } = live.training;
    return { otp: live.otp, name: plan.name, conductedBy: nameOf(evaluator) };
  }),
  memberRoute(
    'POST',
    `${SERVICE}/:ojtId/verificationcodes/:type/:action/:evaluateeId`,
    ({ params, body }, me) => {
      const { ojtId, type, action, evaluateeId } = params;
      if (type !== 'START' && type !== 'CONCLUDE') throw notFound('This code');
      if (action !== 'GENERATE' && action !== 'VERIFY') throw notFound('This action');
      const training = conductedBy(me, ojtId, evaluateeId);
      const { status, progress } = training;
      const isOpen = status === 'IN_PROGRESS' && (type === 'START' || progress === 100);
      if (!isOpen && !(type === 'START' && status === 'NOT_STARTED')) {
        throw badRequest('This session cannot go on.');
      }
      if (action === 'GENERATE') {
        issueCode(training, type);
        return { isSent: true };
      }
      const result = checkCode(training, type, body.code);
      if (result === 'VERIFIED') {
        codes.now.delete(training.learner.userId);
        if (type === 'START') training.status = 'IN_PROGRESS';
        else conclude(training);
      }
      return { result };
    },
  ),
  memberRoute('GET', `${SERVICE}/reset-progress`, ({ query }, me) => {
    const training = conductedBy(me, query.get('ojtId'), query.get('evaluateeId'));
    const { status, attempts } = training;
    const isEnded = status === 'OBSERVATION' || status === 'CONCLUDED' || status === 'READY_REATTEMPT';
    if (!isEnded || attempts !== Number(query.get('attemptCount'))) {
      throw badRequest('This attempt cannot be repeated.');
    }
    Object.assign(training, {
      status: 'NOT_STARTED',
      progress: 0,
      ticks: undefined,
      completedOn: null,
      score: 0,
    });
    return true;
  }),
  memberRoute('PUT', `${SERVICE}/evaluations/completion`, ({ query }, me) => {
    const training = conductedBy(me, query.get('evaluationId'), query.get('evaluateeId'));
    if (training.status !== 'CONCLUDED') throw badRequest('This attempt has not been concluded.');
    training.status = 'COMPLETED';
    notify(training.learner, trainingCompleted(training.plan, me, training));
    return true;
  }),
  memberRoute('PUT', `${SERVICE}/evaluations/:evaluationId/audiences/:evaluateeId`, ({ params }, me) => {
    const training = conductedBy(me, params.evaluationId, params.evaluateeId);
    return { passResult: hasPassed(training), passPercentage: training.score };
  }),
];
