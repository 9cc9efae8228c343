import { type Account, findAccount } from '../data/accounts.ts';
import { type Evaluation, evaluations } from '../data/evaluations.ts';
import { dayAt } from '../learning.ts';
import { badRequest, notAllowed } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { answerInJourney } from './journeys.ts';

const SERVICE = '/svc/evaluation/api/evaluation';
const FEEDBACK = 2;

/** When somebody answered an evaluation, by "user/run". */
const answers = seeded(() => new Map<string, number>());

const isFor = ({ only }: Evaluation, { userName }: Account) => only === undefined || only === userName;

/** When the person answered the evaluation; undefined until then. */
const answeredOn = ({ isAnswered, evaluationRunId }: Evaluation, { userId }: Account) =>
  isAnswered ? Date.parse(dayAt(-20, 9)) : answers.now.get(`${userId}/${evaluationRunId}`);

const openTo = (me: Account) =>
  evaluations.filter((one) => isFor(one, me) && answeredOn(one, me) === undefined);

const pendingRecord = ({ isAnswered, only, about, endsIn, completedStatus = 0, ...one }: Evaluation) => ({
  ...one,
  evaluationStatus: 0,
  completedStatus,
  evaluationEndDate: endsIn === undefined ? null : dayAt(endsIn, 18),
});

export function answerEvaluation({ evaluationRunId }: Record<string, any>, me: Account): void {
  const isKnown = evaluations.some((one) => one.evaluationRunId === Number(evaluationRunId));
  // A run that isn't listed here assesses a skill: another service records its answer.
  if (answerInJourney(Number(evaluationRunId), me) || !isKnown) return;
  if (!openTo(me).some((one) => one.evaluationRunId === Number(evaluationRunId))) {
    throw badRequest('This has been answered already.');
  }
  answers.now.set(`${me.userId}/${evaluationRunId}`, Date.now());
}

/** Surveys and other evaluations: those still open, and those that the learner has answered. */
export const evaluationRoutes = [
  memberRoute('GET', `${SERVICE}/getEvaluationRuns`, ({ query }) =>
    evaluations
      .filter(({ evaluationId }) => evaluationId === Number(query.get('evaluationId')))
      .map(({ evaluationId, evaluationRunId }) => ({ evaluationId, evaluationRunId })),
  ),
  memberRoute('GET', `${SERVICE}/getMyPendingEvaluations`, (_, me) =>
    openTo(me)
      .filter(({ moduleId }) => moduleId === undefined)
      .map(pendingRecord),
  ),
  memberRoute('GET', `${SERVICE}/getMyCompletedStandaloneEvaluations`, ({ query }, me) => {
    const offset = Number(query.get('offset'));
    return evaluations
      .filter((one) => one.evaluationType !== FEEDBACK && isFor(one, me) && answeredOn(one, me))
      .map((one) => ({
        evaluationName: one.evaluationName,
        evaluationType: one.evaluationType,
        completedOn: new Date(answeredOn(one, me)!).toISOString(),
      }))
      .slice(offset, offset + Number(query.get('pageLimit')));
  }),
  memberRoute('GET', `${SERVICE}/getMyEvaluationDetails`, ({ query }, me) =>
    evaluations
      .filter(
        (one) =>
          one.evaluationType === Number(query.get('evaluationType')) &&
          one.evaluationCategory === Number(query.get('evaluationCategory')) &&
          isFor(one, me),
      )
      .map((one) => ({
        ...pendingRecord(one),
        evaluationStatus: answeredOn(one, me) ? 1 : 0,
        evaluateeDetails: (one.about ?? []).map((userName) => {
          const { userId, firstName, lastName } = findAccount(userName)!;
          return { evaluateeUserId: userId, evaluateeUserName: `${firstName} ${lastName}` };
        }),
      })),
  ),
  memberRoute('GET', `${SERVICE}/getEvaluationDetailOfEntityForEvaluatee`, ({ query }, me) => {
    if (Number(query.get('evaluatorUserId')) !== me.userId) throw notAllowed();
    return openTo(me).find(({ moduleId }) => moduleId === Number(query.get('evaluationEntityId'))) ?? null;
  }),
];
