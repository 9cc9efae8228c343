import { AppEvents } from '../events/AppEvents';
import { KorvalErrorTypes } from '../events/errorTypes';
import { parseJson } from '../lib/parseJson';
import { session } from '../session/session';
import { httpClient } from './httpClient';
import { keepReply, readKeptReply } from './replyCache';
import { HTTP_STATUS_CODES } from './statusCodes';
import { type HttpReply, send } from './transport';

export { HTTP_STATUS_CODES };

/** Stored with queued requests, so the texts stay the same from one version to the next. */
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
  /** 0 when no reply arrived. */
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
  suppressEvents?: boolean;
}

export interface SubmitOptions {
  errorHandler?: (status: number) => void;
  successHandler?: () => void;
  /** A read that must also work offline. */
  offline?: boolean;
}

const ACCESS_TOKEN = 'Access-Token';
const DOWNLOAD = 'For-Offline-Use';

/** One request to the platform's servers for the signed-in user. */
export class AjaxCaller implements AjaxOptions {
  static MethodTypes = MethodTypes;

  serviceUrl = '';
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
  suppressEvents?: boolean;

  constructor(options: AjaxOptions) {
    Object.assign(this, options);
  }

  submitRequest(options: SubmitOptions = {}): void {
    void this.run(options);
  }

  private async run(options: SubmitOptions) {
    const isCached = this.callType === MethodTypes.GET && (this.isOfflineEnabled || options.offline === true);
    if (isCached && !session.getOnlineStatus()) {
      this.succeed(await readKeptReply(this.userName ?? '', this.serviceUrl), options);
      return;
    }
    let reply: HttpReply;
    try {
      reply = await send({
        url: this.serviceUrl,
        method: this.callType ?? MethodTypes.POST,
        headers: this.requestHeaders(),
        body: this.parameterString,
      });
    } catch (error) {
      this.fail({ status: 0, statusText: (error as Error)?.message ?? '', responseText: '' }, options);
      return;
    }
    if (!reply.ok) {
      this.fail({ status: reply.status, statusText: reply.statusText, responseText: reply.text }, options);
      return;
    }
    if (isCached && this.userName) {
      const isDownload = options.offline === true || this.headers?.some(({ name }) => name === DOWNLOAD);
      await keepReply(this.userName, this.serviceUrl, reply.text, isDownload ?? false);
    }
    this.succeed(reply.text, options);
  }

  private requestHeaders(): Record<string, string> {
    const headers: Record<string, string> = {};
    if (this.parameterString) headers['Content-Type'] = 'application/json;charset=UTF-8';
    if (session.isTrustedUrl(this.serviceUrl)) {
      Object.assign(headers, httpClient.defaults.headers);
      delete headers[ACCESS_TOKEN];
      const token = session.retrieveUserToken();
      if (!this.isAnonymous && token) headers[ACCESS_TOKEN] = token;
    }
    for (const { name, value } of this.headers ?? []) headers[name] = value;
    return headers;
  }

  private succeed(text: string, { successHandler }: SubmitOptions) {
    this.guard(() => this.callback?.(text));
    this.guard(() => successHandler?.());
    this.log(HTTP_STATUS_CODES.OK);
  }

  private fail(failure: AjaxFailure, { errorHandler }: SubmitOptions) {
    this.guard(() => (this.onFailure ?? this.onError)?.(failure));
    this.guard(() => errorHandler?.(failure.status));
    this.log(failure.status);
    const refusal = parseJson(failure.responseText);
    if (refusal?.errorType === 'location') {
      AppEvents.fire('ajax:locationError', { errorCode: refusal.errorCode });
      return;
    }
    const isSilent = this.suppressEvents || (this.failSilentlyOffline && !session.getOnlineStatus());
    if (!isSilent) AppEvents.fire('ajax:failure', failure.status, failure.statusText, failure.responseText);
  }

  /** A caller that fails while it reads the reply must not look like a failed request. */
  private guard(run: () => void) {
    try {
      run();
    } catch (error) {
      AppEvents.fire('crashlytics:report', { error, type: KorvalErrorTypes.AJAXCALLER });
    }
  }

  private log(status: number) {
    if (!this.loggingEnabled) return;
    const { logSender, dbPointer, serviceUrl } = this;
    void import('../telemetry/LogHelper').then(({ LogHelper }) =>
      LogHelper.logInfo({
        logSender,
        dbPointer,
        logText: `${this.callType ?? MethodTypes.POST} ${serviceUrl.split('?')[0]} ${status}`,
      }),
    );
  }
}
