import { isSameId } from '../core/lib/isSameId';
import { rememberOwnWrite, withOwnWrites } from '../core/requests/ownWrites';

interface Survey {
  evaluationId?: unknown;
  evaluationRunId?: unknown;
}

const PLACE = 'answered surveys';

/**
 * Remembers that a survey was answered. For some seconds, the server may still list it as open: whoever took it
 * again would fill it in for nothing.
 */
export const rememberAnsweredSurvey = ({ evaluationId, evaluationRunId }: Survey) =>
  rememberOwnWrite<Survey[]>(PLACE, (open) =>
    open.filter(
      (one) => !(isSameId(one.evaluationId, evaluationId) && isSameId(one.evaluationRunId, evaluationRunId)),
    ),
  );

export const withoutAnswered = <Open extends Survey>(surveys: Open[]): Open[] =>
  withOwnWrites(PLACE, surveys);
