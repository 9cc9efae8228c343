import { parseJson } from '../lib/parseJson';
import { type MethodType, MethodTypes } from './AjaxCaller';
import { expectReply } from './expectReply';
import { type MoreOptions, requestText } from './request';
import { throwIfStatusFalse } from './throwIfRefused';

/**
 * Sends a request that only has to be carried out. Every reply counts as a success, even a bare "Saved",
 * unless it says no. Without a body it is a GET, otherwise a POST. Resolves with the text of the reply.
 */
export async function sendCommand(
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
  throwIfStatusFalse(parseJson(reply));
  return reply;
}

/** `sendCommand` for requests where an empty reply is a refusal, too. */
export const sendCommandWithReply = (...asked: Parameters<typeof sendCommand>): Promise<string> =>
  expectReply(sendCommand(...asked).then((reply) => reply || null));
