import { AppHelper } from '../../core/AppHelper';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { requestText } from '../../core/requests/request';

/**
 * Asks for an organisation's look and ways to sign in, as JSON text. Rejects with the failure, or without a
 * value when the service doesn't know the organisation.
 */
export async function getLogoConfigRequest(body: { url: string } | { dbPointer: string }): Promise<string> {
  const text = await requestText({
    serviceUrl: AppHelper.getExternalApiUrl(),
    callType: MethodTypes.POST,
    parameterString: JSON.stringify(body),
  });
  return text === '' ? Promise.reject() : text;
}
