import { logFailure } from '../../models/logFailure';
import { RecommendedModulesHelper } from '../../models/recommendations/RecommendedModulesHelper';
import { ViewSource } from '../../models/recommendations/ViewSource';

/** Logs that a recommendation has led to an enrolment. */
export function logRecommendedEnrolment(itemId: number, category: string | null) {
  RecommendedModulesHelper.logEvent({
    action: 'enrolled',
    viewSource: ViewSource.RECOMMENDED,
    itemType: 'module',
    itemId,
    category,
  }).catch((failure) => logFailure('ModuleDetailsView', failure));
}
