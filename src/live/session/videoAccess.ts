import { fromBase64 } from '../../platform/base64';
import type { VideoAccess } from '../../platform/videoSession';
import { createVideoToken, PREFIX, signatureOf, type TokenDetails } from './createVideoToken';

const TOKEN = /&sig=(\w+):(.*)$/s;

function readToken(token: string): [signature: string, data: string] | null {
  if (!token.startsWith(PREFIX)) return null;
  try {
    const text = new TextDecoder().decode(fromBase64(token.slice(PREFIX.length)));
    const [, signature, data] = TOKEN.exec(text) ?? [];
    return signature ? [signature, data] : null;
  } catch {
    return null;
  }
}

/** Creates this participant's tokens for a class's video session, and checks those of others. */
export function createVideoAccess(details: Omit<TokenDetails, 'clientId'>): VideoAccess {
  const { sessionId, secret } = details;
  return {
    room: signatureOf(`room=${sessionId}`, secret),
    tokenFor: (clientId) => createVideoToken({ ...details, clientId }),
    admits(token, clientId) {
      const [signature, data = ''] = readToken(token) ?? [];
      if (!signature || signature !== signatureOf(data, secret)) return false;
      const fields = new Map(data.split('&').map((pair) => pair.split(/=(.*)/s) as [string, string]));
      return (
        fields.get('session_id') === sessionId &&
        Number(fields.get('expire_time')) * 1000 > Date.now() &&
        (fields.get('client_id') ?? clientId) === clientId
      );
    },
  };
}
