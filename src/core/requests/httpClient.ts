import { session } from '../session/session';
import { type HttpReply, type HttpRequest, send } from './transport';

/**
 * The plain client, for links, outside hosts and the calls made before sign-in: a refusal here logs nobody
 * out. Its default headers carry the session, so they go only to the servers named at sign-in.
 */
export const httpClient = {
  defaults: { headers: {} as Record<string, string> },

  request(request: HttpRequest): Promise<HttpReply> {
    const defaults = session.isTrustedUrl(request.url) ? httpClient.defaults.headers : {};
    return send({ ...request, headers: { ...defaults, ...request.headers } });
  },
};
