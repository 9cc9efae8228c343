import {
  AjaxCaller,
  type AjaxFailure,
  type AjaxOptions,
  MethodTypes,
  type SubmitOptions,
} from './AjaxCaller';

type RequestOptions = Omit<AjaxOptions, 'callback' | 'onFailure' | 'onError'> &
  Pick<SubmitOptions, 'offline'>;

/** One request as a promise of the reply's text; rejects with the failure object. */
export function requestText({ offline, ...options }: RequestOptions): Promise<string> {
  return new Promise((resolve, reject) => {
    new AjaxCaller({ ...options, callback: resolve, onFailure: reject }).submitRequest({ offline });
  });
}

/**
 * The same, parsed. An empty body is null. A reply that is not JSON counts as a failure, since nobody could
 * use it.
 */
export async function requestJson<T = any>(options: RequestOptions): Promise<T> {
  const responseText = await requestText(options);
  if (responseText === '') return null as T;
  try {
    return JSON.parse(responseText) as T;
  } catch {
    const failure: AjaxFailure = { status: 0, statusText: 'The reply is not JSON', responseText };
    throw failure;
  }
}

export type MoreOptions = Omit<RequestOptions, 'serviceUrl' | 'callType' | 'parameterString'>;

export const getJson = <T = any>(serviceUrl: string, more: MoreOptions = {}): Promise<T> =>
  requestJson<T>({ ...more, serviceUrl, callType: MethodTypes.GET });

/** The body goes out as JSON; without one the request has none. */
export const postJson = <T = any>(serviceUrl: string, body?: unknown, more: MoreOptions = {}): Promise<T> =>
  requestJson<T>({
    ...more,
    serviceUrl,
    callType: MethodTypes.POST,
    parameterString: body === undefined ? undefined : JSON.stringify(body),
  });
