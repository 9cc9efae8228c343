import { AppHelper } from '../../core/AppHelper';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { requestText } from '../../core/requests/request';

/**
 * How an organisation looks and signs in, as JSON text. Rejects with the failure object, or with no value when
 * the service knows nothing.
 */
export async function getLogoConfigRequest(body: { url: string } | { dbPointer: string }): Promise<string> {
  const text = await requestText({
    serviceUrl: AppHelper.getExternalApiUrl(),
    callType: MethodTypes.POST,
    parameterString: JSON.stringify(body),
  });
  return text === '' ? Promise.reject() : text;
}
