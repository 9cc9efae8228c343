import { session } from '../session/session';
import { forThisSession } from './forThisSession';
import { type HttpReply, type HttpRequest, send } from './transport';

interface PlainRequest extends HttpRequest {
  /** For links, which may lead on to any host: what goes with a request goes along. */
  isAnonymous?: boolean;
}

/**
 * The plain client, for links, outside hosts and the calls made before sign-in: a refusal here logs nobody
 * out, and who has left hears no more of what they asked. Its default headers carry the session, so they go
 * only to the servers named at sign-in.
 */
export const httpClient = {
  defaults: { headers: {} as Record<string, string> },

  request({ isAnonymous = false, ...request }: PlainRequest): Promise<HttpReply> {
    const carriesSession = !isAnonymous && session.isTrustedUrl(request.url);
    const defaults = carriesSession ? httpClient.defaults.headers : {};
    return forThisSession(send({ ...request, headers: { ...defaults, ...request.headers } }));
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
