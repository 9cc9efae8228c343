import { hmac } from '@noble/hashes/hmac.js';
import { sha1 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { toBase64 } from '../../platform/base64';

export const PREFIX = 'V1==';
const DAY = 24 * 60 * 60;

export interface TokenDetails {
  sessionId: string;
  userName: string;
  partnerKey: string;
  secret: string;
  role: 'publisher' | 'subscriber';
  /** Only the client with this id can use the token, as others in the session see it. */
  clientId?: string;
}

export const signatureOf = (data: string, secret: string) =>
  bytesToHex(hmac(sha1, utf8ToBytes(secret), utf8ToBytes(data)));

/** Creates a token with which one participant can enter a session of the video service, for a day. */
export function createVideoToken(
  { sessionId, userName, partnerKey, secret, role, clientId }: TokenDetails,
  seconds = DAY,
  now = Date.now(),
): string {
  const created = Math.floor(now / 1000);
  const data = [
    ['session_id', sessionId],
    ['create_time', created],
    ['expire_time', created + seconds],
    ['role', role],
    ['connection_data', userName],
    ['nonce', Math.floor(Math.random() * 999_999)],
    ...(clientId ? [['client_id', clientId]] : []),
  ]
    .map((pair) => pair.join('='))
    .join('&');
  const signature = signatureOf(data, secret);
  return PREFIX + toBase64(utf8ToBytes(`partner_id=${partnerKey}&sig=${signature}:${data}`));
}
