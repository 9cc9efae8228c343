import { parseJson } from '../../core/lib/parseJson';
import { ExploreModulesDataHelper } from '../../modules/lists/ExploreModulesDataHelper';
import { PeopleEvaluationHelper } from '../PeopleEvaluationHelper';

/** The evaluation that the web app has to open. */
export interface OpenedEvaluation {
  evaluationId: number;
  evaluationRunId: number;
  categoryId: number;
  evaluationName: string;
}

interface EvaluationNotification {
  eventData?: Record<string, any> | string;
  entityId?: number | string;
}

/** The evaluation that a notification is about; null if it has been answered since. */
export async function findEvaluation({
  eventData,
  entityId,
}: EvaluationNotification): Promise<OpenedEvaluation | null> {
  const record =
    (PeopleEvaluationHelper.isEventDataJSONOrNot(eventData) ? parseJson(eventData) : eventData) ?? {};
  const evaluationId = Number(record.evaluationId);
  const evaluationRunId = Number(record.evaluationRunId || entityId);
  const runs = await ExploreModulesDataHelper.retrieveEvaluationRuns({ evaluationId });
  if (runs.length === 0) return null;
  if (evaluationRunId > 0) {
    const pending = await ExploreModulesDataHelper.retrieveMyPendingEvaluations().catch(() => null);
    const isPending = pending?.response.some(
      (one) => Number(one.evaluationId) === evaluationId && Number(one.evaluationRunId) === evaluationRunId,
    );
    if (isPending === false) return null;
  }
  const categoryOfUrl = Number(
    String(record.evaluationUrl ?? '')
      .split('/')
      .pop(),
  );
  return {
    evaluationId,
    evaluationRunId,
    categoryId: categoryOfUrl || Number(record.evaluationCategory),
    evaluationName: record.evaluationName,
  };
}
