import { AppHelper } from '../core/AppHelper';
import { type AjaxFailure, MethodTypes } from '../core/requests/AjaxCaller';
import { requestText } from '../core/requests/request';

/** Sends a learner's stars, 1 to 5. Never rejects: a failure is what it resolves with. */
export async function submitModuleRating(moduleId: number, rating: number): Promise<AjaxFailure | undefined> {
  try {
    await requestText({
      serviceUrl: AppHelper.getApiUrl(`modular/v1/api/modules/${encodeURIComponent(moduleId)}/rating`),
      callType: MethodTypes.PUT,
      parameterString: JSON.stringify(rating),
    });
    return undefined;
  } catch (failure) {
    return failure as AjaxFailure;
  }
}
