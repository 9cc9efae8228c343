import type { AjaxFailure } from './AjaxCaller';
import { httpClient } from './httpClient';
import { exceptPages } from './transport';

interface LastRequest {
  serviceUrl: string;
  /** The body of a POST; without it, the request is a GET. */
  parameterString?: string;
  headers?: { name: string; value: string }[];
  outlivesSession?: boolean;
}

/** A request that the browser finishes even if its page is closed in the meantime. Small bodies only. */
export async function sendKeepalive(request: LastRequest): Promise<string> {
  const { serviceUrl, parameterString: body, headers = [], outlivesSession } = request;
  const isPost = body !== undefined;
  const sent = httpClient.request({
    url: serviceUrl,
    method: isPost ? 'POST' : 'GET',
    keepalive: true,
    outlivesSession,
    body,
    headers: {
      ...(isPost && { 'Content-Type': 'application/json;charset=UTF-8' }),
      ...Object.fromEntries(headers.map(({ name, value }) => [name, value])),
    },
  });
  const reply = await exceptPages(sent);
  if (reply.ok) return reply.text;
  const failure: AjaxFailure = {
    status: reply.status,
    statusText: reply.statusText,
    responseText: reply.text,
  };
  throw failure;
}
