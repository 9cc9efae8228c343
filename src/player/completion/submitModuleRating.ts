import { AppHelper } from '../../core/AppHelper';
import { parseJson } from '../../core/lib/parseJson';
import { type AjaxFailure, MethodTypes } from '../../core/requests/AjaxCaller';
import { requestText } from '../../core/requests/request';
import { throwIfStatusFalse } from '../../core/requests/throwIfRefused';

/** Sends the learner's rating, 1 to 5 stars. Never rejects: it resolves with the failure, if any. */
export async function submitModuleRating(moduleId: number, rating: number): Promise<AjaxFailure | undefined> {
  try {
    const reply = await requestText({
      serviceUrl: AppHelper.getApiUrl(`modular/v1/api/modules/${encodeURIComponent(moduleId)}/rating`),
      callType: MethodTypes.PUT,
      parameterString: JSON.stringify(rating),
    });
    throwIfStatusFalse(parseJson(reply));
    return undefined;
  } catch (failure) {
    return failure as AjaxFailure;
  }
}
