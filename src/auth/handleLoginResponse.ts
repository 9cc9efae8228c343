import { parseJson } from '../core/lib/parseJson';
import { removeRefreshToken } from './refreshToken';
import { startSession, startTelemetry } from './startSession';
import {
  SERVICE_AWAY,
  type SignInAnswer,
  type SignInFailure,
  type SignInRequest,
  type SignInResult,
} from './types';

/** Whether a password that somebody else gave out has to be replaced first; takes a record or its JSON text. */
export function isDefaultPasswordChangeFlow(value: unknown): boolean {
  const answer = typeof value === 'string' ? parseJson(value) : value;
  return Boolean((answer as SignInAnswer | undefined)?.isDefaultPasswordChangeFlow);
}

export function refuseSignIn(answer?: SignInAnswer | null): never {
  throw { failureCode: answer?.authFailureReasonCode } satisfies SignInFailure;
}

/** Reads the reply to a password or a refresh token, and starts the session that it grants. */
export function handleLoginResponse(params: SignInRequest, replyText: string, token: string): SignInResult {
  const reply = parseJson(replyText);
  const isWrapped = Boolean(params.refreshToken) && params.isDefaultPasswordChangeFlow !== true;
  const answer: SignInAnswer | null | undefined = isWrapped ? reply?.authResponse : reply;

  if (isDefaultPasswordChangeFlow(answer)) {
    return { authResponse: isWrapped ? JSON.stringify(answer) : replyText, token };
  }
  // What stands between app and server may answer in its place, with a page of its own.
  if (!answer && params.refreshToken) throw { failureCode: SERVICE_AWAY } satisfies SignInFailure;
  if (answer?.authResult !== true) {
    removeRefreshToken();
    refuseSignIn(answer);
  }
  startTelemetry(answer);
  startSession(answer);
  return { authResponse: answer, token };
}
