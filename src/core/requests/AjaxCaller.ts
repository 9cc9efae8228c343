import { AppEvents } from '../events/AppEvents';
import { KorvalErrorTypes } from '../events/errorTypes';
import { parseJson } from '../lib/parseJson';
import { session } from '../session/session';
import { forThisSession } from './forThisSession';
import { httpClient } from './httpClient';
import { cacheReply, readCachedReply } from './replyCache';
import { HTTP_STATUS_CODES } from './statusCodes';
import { exceptPages, type HttpReply, send } from './transport';

export { HTTP_STATUS_CODES };

/** Queued requests are stored with these texts: never change them. */
export const MethodTypes = {
  GET: 'GET',
  POST: 'POST',
  PUT: 'PUT',
  DELETE: 'DELETE',
  PATCH: 'PATCH',
  HEAD: 'HEAD',
} as const;

export type MethodType = (typeof MethodTypes)[keyof typeof MethodTypes];

export interface AjaxFailure {
  /** The HTTP status; 0 when no reply arrived. */
  status: number;
  statusText: string;
  responseText: string;
}

export interface AjaxOptions {
  serviceUrl: string;
  callback?: (text: string) => void;
  callType?: MethodType;
  onFailure?: (failure: AjaxFailure) => void;
  onError?: (failure: AjaxFailure) => void;
  parameterString?: string | null;
  userName?: string;
  isOfflineEnabled?: boolean;
  headers?: { name: string; value: string }[];
  failSilentlyOffline?: boolean;
  isAnonymous?: boolean;
  loggingEnabled?: boolean;
  logSender?: string;
  dbPointer?: string;
  /** A function is asked once the request has failed. */
  suppressEvents?: boolean | (() => boolean);
  /** The caller gets the reply even after the session has ended, and checks itself who is signed in. */
  outlivesSession?: boolean;
}

export interface SubmitOptions {
  errorHandler?: (status: number) => void;
  successHandler?: () => void;
  /** For reads that must also work offline. */
  offline?: boolean;
}

const ACCESS_TOKEN = 'Access-Token';
const DOWNLOAD = 'For-Offline-Use';

function headersOf({ serviceUrl, parameterString, isAnonymous, headers: own = [] }: AjaxOptions) {
  const headers: Record<string, string> = {};
  if (parameterString) headers['Content-Type'] = 'application/json;charset=UTF-8';
  if (session.isTrustedUrl(serviceUrl)) {
    Object.assign(headers, httpClient.defaults.headers);
    delete headers[ACCESS_TOKEN];
    const token = session.retrieveUserToken();
    if (!isAnonymous && token) headers[ACCESS_TOKEN] = token;
  }
  for (const { name, value } of own) headers[name] = value;
  return headers;
}

/** Runs a caller's function. If it throws, that is reported, but the request does not count as failed. */
function guard(run: () => void) {
  try {
    run();
  } catch (error) {
    AppEvents.fire('crashlytics:report', { error, type: KorvalErrorTypes.AJAXCALLER });
  }
}

function log(request: AjaxOptions, status: number) {
  const { logSender, dbPointer, serviceUrl, callType = MethodTypes.POST } = request;
  if (!request.loggingEnabled) return;
  void import('../telemetry/LogHelper').then(({ LogHelper }) =>
    LogHelper.logInfo({ logSender, dbPointer, logText: `${callType} ${serviceUrl.split('?')[0]} ${status}` }),
  );
}

function succeed(request: AjaxOptions, text: string, { successHandler }: SubmitOptions) {
  guard(() => request.callback?.(text));
  guard(() => successHandler?.());
  log(request, HTTP_STATUS_CODES.OK);
}

interface Sender {
  token: string;
  carriesToken: boolean;
  end: AbortSignal;
}

function fail(
  request: AjaxOptions,
  failure: AjaxFailure,
  { errorHandler }: SubmitOptions,
  { token, carriesToken, end }: Sender,
) {
  guard(() => (request.onFailure ?? request.onError)?.(failure));
  guard(() => errorHandler?.(failure.status));
  log(request, failure.status);
  if (end.aborted) return;
  const refusal = parseJson(failure.responseText);
  const isOfPlace = refusal?.errorType === 'location';
  // A 401 means nothing if the token has been renewed since, or if this server gets no token.
  const isOfSession = isOfPlace || failure.status === HTTP_STATUS_CODES.UNAUTHORIZED;
  if (isOfSession && !(carriesToken && token === session.retrieveUserToken())) return;
  if (isOfPlace) {
    AppEvents.fire('ajax:locationError', { errorCode: refusal.errorCode });
    return;
  }
  const { suppressEvents, failSilentlyOffline } = request;
  const isSuppressed = typeof suppressEvents === 'function' ? suppressEvents() : suppressEvents;
  const isSilent = isSuppressed || (failSilentlyOffline && !session.getOnlineStatus());
  if (!isSilent) AppEvents.fire('ajax:failure', failure.status, failure.statusText, failure.responseText);
}

async function run(request: AjaxOptions, options: SubmitOptions) {
  const { serviceUrl, callType = MethodTypes.POST, userName = '' } = request;
  const receive = <Answer>(asked: Promise<Answer>) =>
    request.outlivesSession ? asked : forThisSession(asked);
  const isCached = callType === MethodTypes.GET && (request.isOfflineEnabled || options.offline === true);
  if (isCached && !session.getOnlineStatus()) {
    succeed(request, await receive(readCachedReply(userName, serviceUrl)), options);
    return;
  }
  const sender = {
    token: session.retrieveUserToken(),
    carriesToken: !request.isAnonymous && session.isTrustedUrl(serviceUrl),
    end: session.getSessionEnd(),
  };
  let reply: HttpReply;
  try {
    const { parameterString: body } = request;
    const sent = send({ url: serviceUrl, method: callType, headers: headersOf(request), body });
    reply = await receive(exceptPages(sent));
  } catch (error) {
    const statusText = (error as Error)?.message ?? '';
    fail(request, { status: 0, statusText, responseText: '' }, options, sender);
    return;
  }
  const { ok, status, statusText, text } = reply;
  if (!ok) {
    fail(request, { status, statusText, responseText: text }, options, sender);
    return;
  }
  if (isCached && userName) {
    const isDownload = options.offline === true || request.headers?.some(({ name }) => name === DOWNLOAD);
    await receive(cacheReply(userName, serviceUrl, text, isDownload ?? false));
  }
  succeed(request, text, options);
}

/** A request to the platform's servers for the signed-in user. After a logout, its reply is dropped. */
export class AjaxCaller {
  static MethodTypes = MethodTypes;

  constructor(private readonly request: AjaxOptions) {}

  submitRequest(options: SubmitOptions = {}): void {
    void run(this.request, options);
  }
}
