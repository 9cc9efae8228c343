import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { httpClient } from '../../core/requests/httpClient';

interface LastRequest {
  serviceUrl: string;
  parameterString: string;
  headers: { name: string; value: string }[];
}

/** A POST that the browser finishes even when its page is closed meanwhile. Small bodies only. */
export async function sendPastTheEnd({ serviceUrl, parameterString, headers }: LastRequest): Promise<string> {
  const reply = await httpClient.request({
    url: serviceUrl,
    method: 'POST',
    keepalive: true,
    body: parameterString,
    headers: {
      'Content-Type': 'application/json;charset=UTF-8',
      ...Object.fromEntries(headers.map(({ name, value }) => [name, value])),
    },
  });
  if (reply.ok) return reply.text;
  const failure: AjaxFailure = {
    status: reply.status,
    statusText: reply.statusText,
    responseText: reply.text,
  };
  throw failure;
}
