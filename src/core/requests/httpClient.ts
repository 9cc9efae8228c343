import { session } from '../session/session';
import { forThisSession } from './forThisSession';
import { sessionHeaders } from './sessionHeaders';
import { type HttpReply, type HttpRequest, send } from './transport';

interface PlainRequest extends HttpRequest {
  /** Sends no headers of the session. For links, which may redirect to any server. */
  isAnonymous?: boolean;
  /** The caller gets the reply even after the session has ended, and checks itself who is signed in. */
  outlivesSession?: boolean;
}

/**
 * The plain client, for links, outside hosts and requests before the sign-in. A refusal here logs nobody out,
 * and replies are dropped after a logout. Its default headers contain the access token, so they are sent only
 * to the servers named at sign-in.
 */
export const httpClient = {
  defaults: { headers: sessionHeaders },

  request({ isAnonymous = false, outlivesSession = false, ...request }: PlainRequest): Promise<HttpReply> {
    const carriesSession = !isAnonymous && session.isTrustedUrl(request.url);
    const defaults = carriesSession ? httpClient.defaults.headers : {};
    const asked = send({ ...request, headers: { ...defaults, ...request.headers } });
    return outlivesSession ? asked : forThisSession(asked);
  },

  postJson: (
    url: string,
    body: unknown,
    options: Pick<PlainRequest, 'timeout' | 'isAnonymous'> = {},
  ): Promise<HttpReply> =>
    httpClient.request({
      ...options,
      url,
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    }),
};
