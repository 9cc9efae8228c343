import { parseJson } from '../core/lib/parseJson';
import { replaceRefreshToken } from './refreshToken';
import { startSession, startTelemetry } from './startSession';
import {
  SERVICE_AWAY,
  type SignInAnswer,
  type SignInFailure,
  type SignInRequest,
  type SignInResult,
} from './types';

/**
 * Whether the person first has to replace a password that somebody else gave them. Takes the answer or its
 * JSON text.
 */
export function isDefaultPasswordChangeFlow(value: unknown): boolean {
  const answer = typeof value === 'string' ? parseJson(value) : value;
  return Boolean((answer as SignInAnswer | undefined)?.isDefaultPasswordChangeFlow);
}

export function refuseSignIn(answer?: SignInAnswer | null): never {
  throw { failureCode: answer?.authFailureReasonCode, isRefusal: true } satisfies SignInFailure;
}

/** Reads the reply to a password or a refresh token, and starts the session that it grants. */
export function handleLoginResponse(params: SignInRequest, replyText: string, token: string): SignInResult {
  const reply = parseJson(replyText);
  const isWrapped = Boolean(params.refreshToken) && params.isDefaultPasswordChangeFlow !== true;
  const answer: SignInAnswer | null | undefined = isWrapped ? reply?.authResponse : reply;

  if (isDefaultPasswordChangeFlow(answer)) {
    return { authResponse: isWrapped ? JSON.stringify(answer) : replyText, token };
  }
  // The reply isn't JSON: a proxy may have answered in the server's place. The refresh token is kept.
  if (!answer && params.refreshToken) {
    throw { failureCode: SERVICE_AWAY, status: 0 } satisfies SignInFailure;
  }
  if (answer?.authResult !== true) refuseSignIn(answer);
  startTelemetry(answer);
  startSession(answer);
  // Stored at once: the server may take each token only once, and other windows of the browser need one, too.
  if (params.refreshToken && answer.refreshToken) {
    void replaceRefreshToken(params.refreshToken, answer.refreshToken);
  }
  return { authResponse: answer, token };
}
