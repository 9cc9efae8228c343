import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { httpClient } from '../../core/requests/httpClient';
import { session } from '../../core/session/session';

interface LastRequest {
  serviceUrl: string;
  parameterString: string;
  headers: { name: string; value: string }[];
}

/** A POST that the browser finishes even when its page is closed meanwhile. Small bodies only. */
export async function sendPastTheEnd({ serviceUrl, parameterString, headers }: LastRequest): Promise<string> {
  const reply = await fetch(serviceUrl, {
    method: 'POST',
    keepalive: true,
    body: parameterString,
    headers: {
      'Content-Type': 'application/json;charset=UTF-8',
      ...(session.isTrustedUrl(serviceUrl) && httpClient.defaults.headers),
      ...Object.fromEntries(headers.map(({ name, value }) => [name, value])),
    },
  });
  const responseText = await reply.text();
  if (reply.ok) return responseText;
  const failure: AjaxFailure = { status: reply.status, statusText: reply.statusText, responseText };
  throw failure;
}
