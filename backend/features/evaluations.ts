import type { Account } from '../data/accounts.ts';
import { evaluations } from '../data/evaluations.ts';
import { dayAt } from '../learning.ts';
import { badRequest, notAllowed } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { answerInJourney } from './journeys.ts';

const SERVICE = '/svc/evaluation/api/evaluation';

/** Who has answered which run. */
const answers = seeded(() => new Set<string>());

const openTo = ({ userId }: Account) =>
  evaluations.filter(
    ({ isAnswered, evaluationRunId }) => !isAnswered && !answers.now.has(`${userId}/${evaluationRunId}`),
  );

export function answerEvaluation({ evaluationRunId }: Record<string, any>, me: Account): void {
  if (answerInJourney(Number(evaluationRunId), me)) return;
  if (!openTo(me).some((one) => one.evaluationRunId === Number(evaluationRunId))) {
    throw badRequest('This has been answered already.');
  }
  answers.now.add(`${me.userId}/${evaluationRunId}`);
}

/** What waits for an answer, and what it belongs to. */
export const evaluationRoutes = [
  memberRoute('GET', `${SERVICE}/getEvaluationRuns`, ({ query }) =>
    evaluations
      .filter(({ evaluationId }) => evaluationId === Number(query.get('evaluationId')))
      .map(({ evaluationId, evaluationRunId }) => ({ evaluationId, evaluationRunId })),
  ),
  memberRoute('GET', `${SERVICE}/getMyPendingEvaluations`, (_, me) =>
    openTo(me)
      .filter(({ moduleId }) => moduleId === undefined)
      .map(({ isAnswered, endsIn, ...one }) => ({
        ...one,
        evaluationEndDate: endsIn === undefined ? null : dayAt(endsIn, 18),
      })),
  ),
  memberRoute('GET', `${SERVICE}/getEvaluationDetailOfEntityForEvaluatee`, ({ query }, me) => {
    if (Number(query.get('evaluatorUserId')) !== me.userId) throw notAllowed();
    return openTo(me).find(({ moduleId }) => moduleId === Number(query.get('evaluationEntityId'))) ?? null;
  }),
];
