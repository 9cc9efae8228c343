import {
  AjaxCaller,
  type AjaxFailure,
  type AjaxOptions,
  MethodTypes,
  type SubmitOptions,
} from './AjaxCaller';

type RequestOptions = Omit<AjaxOptions, 'callback' | 'onFailure' | 'onError'> &
  Pick<SubmitOptions, 'offline'>;

/** Sends a request and resolves with the text of its reply; rejects with an `AjaxFailure`. */
export function requestText({ offline, ...options }: RequestOptions): Promise<string> {
  return new Promise((resolve, reject) => {
    new AjaxCaller({ ...options, callback: resolve, onFailure: reject }).submitRequest({ offline });
  });
}

/** The failure of a request whose reply isn't JSON. */
export const NOT_JSON = 'The reply is not JSON';

/** Sends a request and parses its reply. An empty one is null; one that is not JSON counts as a failure. */
export async function requestJson<T = unknown>(options: RequestOptions): Promise<T> {
  const responseText = await requestText(options);
  if (responseText === '') return null as T;
  try {
    return JSON.parse(responseText) as T;
  } catch {
    const failure: AjaxFailure = { status: 0, statusText: NOT_JSON, responseText };
    throw failure;
  }
}

export type MoreOptions = Omit<RequestOptions, 'serviceUrl' | 'callType' | 'parameterString'>;

export const getJson = <T = unknown>(serviceUrl: string, more: MoreOptions = {}): Promise<T> =>
  requestJson<T>({ ...more, serviceUrl, callType: MethodTypes.GET });

/** Sends `body` as JSON. If it is undefined, the request has no body. */
export const postJson = <T = unknown>(
  serviceUrl: string,
  body?: unknown,
  more: MoreOptions = {},
): Promise<T> =>
  requestJson<T>({
    ...more,
    serviceUrl,
    callType: MethodTypes.POST,
    parameterString: body === undefined ? undefined : JSON.stringify(body),
  });
