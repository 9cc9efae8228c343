import { AppHelper } from '../core/AppHelper';
import { parseJson } from '../core/lib/parseJson';
import { httpClient } from '../core/requests/httpClient';
import { StorageHelper } from '../core/storage/StorageHelper';
import type { SignInAnswer } from './types';

const PATIENCE = 3000;
export const COMPLETED = 'completed';

/** One of the organisation's fields of a person: a choice from a list. */
export interface OnboardingField {
  fieldName: string;
  fieldValue?: string | number;
  allowedValues?: { listItemId: number; listItemValue: string }[];
  /** The chosen item's text. */
  listItemValue?: string;
}

interface SignInWithFields {
  authResponse: SignInAnswer;
  token: string;
  onboardingStatusField: OnboardingField | null;
  roleFieldData?: OnboardingField | null;
}

/** Looks up how far the person's onboarding is. A sign-in never fails for it. */
export async function enrichWithOnboardingStatus(result: {
  authResponse: SignInAnswer;
  token: string;
}): Promise<SignInWithFields> {
  const { accessToken, authenticatedUser } = result.authResponse;
  if (!accessToken || !authenticatedUser?.userId) return { ...result, onboardingStatusField: null };
  let fields: OnboardingField[] = [];
  try {
    const path = `api/user/getUserInfo/${encodeURIComponent(authenticatedUser.userId)}?V=${Date.now()}`;
    const reply = await httpClient.request({
      url: AppHelper.getApiUrl(path),
      headers: { 'x-requested-with': 'XMLHttpRequest', accept: 'application/json' },
    });
    if (reply.ok) fields = reply.json()?.organizationalMetaDataFields ?? [];
  } catch {
    fields = [];
  }
  const named = (name: string) => fields.find(({ fieldName }) => fieldName === name) ?? null;
  return { ...result, onboardingStatusField: named('Onboarding Status'), roleFieldData: named('Role') };
}

function withChosenText(field: OnboardingField | null | undefined): OnboardingField | null {
  if (!field) return null;
  const chosen = field.allowedValues?.find(({ listItemId }) => listItemId === Number(field.fieldValue));
  return { ...field, listItemValue: chosen?.listItemValue ?? field.listItemValue };
}

async function storeOnboardingStatus(authResponse: SignInAnswer, isAgain = false): Promise<void> {
  const { onboardingStatusField, roleFieldData } = await enrichWithOnboardingStatus({
    authResponse,
    token: '',
  });
  // Somebody else may have signed in by the time that it is known.
  if (AppHelper.retrieveUserToken() !== authResponse.accessToken) return;
  // Without an answer, what is known already still holds.
  if (isAgain && !onboardingStatusField) return;
  const fields = [onboardingStatusField, roleFieldData].map(withChosenText);
  await StorageHelper.setItem(StorageHelper.keys.keyOnboardingStatus, JSON.stringify(fields));
}

/**
 * Keeps the status for the drawer and the onboarding pages: [status, role]. Few organisations use it, so a slow
 * answer holds nobody up and is kept when it comes.
 */
export async function keepOnboardingStatus(authResponse: SignInAnswer): Promise<void> {
  await Promise.race([
    storeOnboardingStatus(authResponse),
    new Promise((resolve) => setTimeout(resolve, PATIENCE)),
  ]);
}

/** As it was kept, in lower case; nothing for people who have none. */
export async function readOnboardingStatus(): Promise<string | undefined> {
  const kept = await StorageHelper.getItemOrNull(StorageHelper.keys.keyOnboardingStatus);
  // Some versions kept the one field alone.
  const [field] = [typeof kept === 'string' ? parseJson(kept) : kept].flat();
  return withChosenText(field)?.listItemValue?.toLowerCase();
}

/** For somebody who has just done a part of it: the server is asked unless there is nothing left to do. */
export async function isOnboardingCompleted(): Promise<boolean> {
  if ((await readOnboardingStatus()) === COMPLETED) return true;
  const authResponse = {
    accessToken: AppHelper.retrieveUserToken(),
    authenticatedUser: AppHelper.getAppUser(),
  };
  await storeOnboardingStatus(authResponse, true);
  return (await readOnboardingStatus()) === COMPLETED;
}
