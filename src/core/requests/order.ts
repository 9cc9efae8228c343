import { parseJson } from '../lib/parseJson';
import { type MethodType, MethodTypes } from './AjaxCaller';
import { expectReply } from './expectReply';
import { refuseFailed } from './refuseNo';
import { type MoreOptions, requestText } from './request';

/**
 * For what only has to be done: whatever the server answers is a yes, a bare "Saved" too, unless it says no.
 * Without a body it is a GET. Resolves with the reply's text.
 */
export async function order(
  serviceUrl: string,
  body?: unknown,
  more: MoreOptions & { callType?: MethodType } = {},
): Promise<string> {
  const hasBody = body !== undefined;
  const reply = await requestText({
    serviceUrl,
    callType: hasBody ? MethodTypes.POST : MethodTypes.GET,
    parameterString: hasBody ? JSON.stringify(body) : undefined,
    ...more,
  });
  refuseFailed(parseJson(reply));
  return reply;
}

/** The same where an empty reply is a no, too. */
export const orderWithReply = (...asked: Parameters<typeof order>): Promise<string> =>
  expectReply(order(...asked).then((reply) => reply || null));
