import { AppHelper } from '../core/AppHelper';
import { parseJson } from '../core/lib/parseJson';
import { readText } from '../core/lib/readValues';
import { isRefusal } from '../core/requests/failures';
import { httpClient } from '../core/requests/httpClient';
import { exceptPages } from '../core/requests/transport';
import { ModuleTypes } from '../models/module/moduleTypes';
import type { SignInFailure, SignInRequest } from './types';

/** A visitor who joins a live session through a guest link. */
export interface GuestRecord {
  userName: string;
  firstName: string;
  email: string;
  password: string;
  dbPointer: string;
  moduleId?: string;
  sessionId?: string | number;
}

/**
 * Registers a visitor. The result is the request that signs them in and opens the live module; its
 * `stringParameter` is empty if the server gave no link to sign in with.
 */
export async function proceedRegisterGuestURl(guest: GuestRecord): Promise<SignInRequest> {
  const reply = await exceptPages(
    httpClient.postJson(AppHelper.getApiUrl('api/account/registerAndGetGuestUrl'), guest),
  );
  if (isRefusal(reply)) throw { failureMessage: parseJson(reply.text)?.message } satisfies SignInFailure;
  if (!reply.ok) throw { status: reply.status } satisfies SignInFailure;
  return {
    stringParameter: AppHelper.getAuthToken(readText(parseJson(reply.text)?.guestUrl)),
    uniqueID: Date.now(),
    sessionId: guest.sessionId,
    moduleId: guest.moduleId,
    referrer: '',
    moduleType: ModuleTypes.LIVE,
    isFromMobile: true,
  };
}
