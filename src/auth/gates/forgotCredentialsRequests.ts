import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { httpClient } from '../../core/requests/httpClient';
import type { SignInAnswer, SignInFailure } from '../types';

export const ForgotCredentialsTypes = { KNOW_USERNAME: 1, KNOW_EMAIL: 2 } as const;
export type ForgotCredentialsType = (typeof ForgotCredentialsTypes)[keyof typeof ForgotCredentialsTypes];

async function post(url: string, body: object): Promise<any> {
  const reply = await httpClient.postJson(url, body);
  if (!reply.ok) throw { status: reply.status } satisfies SignInFailure;
  return reply.text === '' ? null : reply.json();
}

const hasOneTenant = () =>
  AppSwitchDataHelper.getIsSwitchedFromWhiteLabelApp() ||
  AppSwitchDataHelper.getWhiteLabelAppConfig().ISSPECIFIC === 'true';

interface Recovery {
  type: ForgotCredentialsType;
  value: string;
  clientIdentifier: string;
  /** False once the form has been left: then the app is pointed to no other server. */
  isWanted: () => boolean;
}

/**
 * Asks the platform to help somebody back into their account. Null if no server knows the person: the app
 * must not show this, or anybody could find out who has an account.
 */
export async function recoverCredentials({
  type,
  value,
  clientIdentifier,
  isWanted,
}: Recovery): Promise<SignInAnswer | null> {
  const person = {
    userName: type === ForgotCredentialsTypes.KNOW_USERNAME ? value : '',
    email: type === ForgotCredentialsTypes.KNOW_EMAIL ? value : '',
  };
  if (hasOneTenant()) AppHelper.setApiUrl();
  else {
    const answer = await post(AppHelper.getForgotPassUrl(), { ...person, dbpointer: clientIdentifier });
    if (!answer?.isAuthenticated || !isWanted()) return null;
    AppHelper.setApiUrl(answer);
  }
  return post(AppHelper.getApiUrl('api/account/secureRecoverPassword'), { ...person, clientIdentifier });
}
