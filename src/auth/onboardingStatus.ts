import { AppHelper } from '../core/AppHelper';
import { parseJson } from '../core/lib/parseJson';
import { readNumber, readRecords, readText } from '../core/lib/readValues';
import { httpClient } from '../core/requests/httpClient';
import { StorageHelper } from '../core/storage/StorageHelper';
import type { SignInAnswer } from './types';

const { keyOnboardingStatus } = StorageHelper.keys;
/** Where a new colleague is led depends on the answer. */
const PATIENCE = 15_000;
/** For whoever had no first steps left to take when they were here last. */
const SHORT_PATIENCE = 3000;
export const COMPLETED = 'completed';

interface ListItem {
  listItemId: number;
  listItemValue: string;
}

/** One of the organisation's fields of a person: a choice from a list. */
export interface OnboardingField {
  fieldName: string;
  fieldValue?: string | number;
  allowedValues?: ListItem[];
  /** The chosen item's text. */
  listItemValue?: string;
}

interface SignInWithFields {
  authResponse: SignInAnswer;
  token: string;
  onboardingStatusField: OnboardingField | null;
  roleFieldData?: OnboardingField | null;
  /** Nobody has said anything about the person. */
  isUnanswered?: boolean;
}

/** Looks up how far the person's onboarding is. A sign-in never fails for it. */
export async function enrichWithOnboardingStatus(result: {
  authResponse: SignInAnswer;
  token: string;
}): Promise<SignInWithFields> {
  const { accessToken, authenticatedUser } = result.authResponse;
  if (!accessToken || !authenticatedUser?.userId) return { ...result, onboardingStatusField: null };
  let fields: OnboardingField[] | undefined;
  try {
    const path = `api/user/getUserInfo/${encodeURIComponent(authenticatedUser.userId)}?V=${Date.now()}`;
    const reply = await httpClient.request({
      url: AppHelper.getApiUrl(path),
      headers: { 'x-requested-with': 'XMLHttpRequest', accept: 'application/json' },
    });
    if (reply.ok) fields = readRecords<OnboardingField>(reply.json()?.organizationalMetaDataFields);
  } catch {
    fields = undefined;
  }
  const named = (name: string) => fields?.find(({ fieldName }) => fieldName === name) ?? null;
  return {
    ...result,
    onboardingStatusField: named('Onboarding Status'),
    roleFieldData: named('Role'),
    isUnanswered: !fields,
  };
}

function withChosenText(field: OnboardingField | null | undefined): OnboardingField | null {
  if (!field) return null;
  const { allowedValues, fieldValue } = field;
  const chosenId = readNumber(fieldValue, Number.NaN);
  const chosen = readRecords<ListItem>(allowedValues).find(
    ({ listItemId }) => readNumber(listItemId, Number.NaN) === chosenId,
  );
  return { ...field, listItemValue: chosen?.listItemValue ?? field.listItemValue };
}

async function storeOnboardingStatus(authResponse: SignInAnswer, isAgain = false): Promise<void> {
  const { onboardingStatusField, roleFieldData, isUnanswered } = await enrichWithOnboardingStatus({
    authResponse,
    token: '',
  });
  // Somebody else may have signed in by the time that it is known.
  if (AppHelper.retrieveUserToken() !== authResponse.accessToken) return;
  // Without an answer, what is known already still holds.
  if (isUnanswered || (isAgain && !onboardingStatusField)) return;
  const fields = [onboardingStatusField, roleFieldData].map(withChosenText);
  await StorageHelper.setItem(keyOnboardingStatus, JSON.stringify(fields));
}

/**
 * Keeps the status for the drawer and the onboarding pages: [status, role]. Few organisations use it, so a sign-in
 * waits for a slow answer only so long, and it is kept when it comes.
 */
export async function keepOnboardingStatus(authResponse: SignInAnswer): Promise<void> {
  const isKnown = (await StorageHelper.getItemOrNull(keyOnboardingStatus)) !== null;
  const status = await readOnboardingStatus();
  const hasNoneLeft = isKnown && (!status || status === COMPLETED);
  await Promise.race([
    storeOnboardingStatus(authResponse),
    new Promise((resolve) => setTimeout(resolve, hasNoneLeft ? SHORT_PATIENCE : PATIENCE)),
  ]);
}

/** As it was kept, in lower case; nothing for people who have none. */
export async function readOnboardingStatus(): Promise<string | undefined> {
  const kept = await StorageHelper.getItemOrNull(keyOnboardingStatus);
  // Some versions kept the one field alone.
  const [field] = [typeof kept === 'string' ? parseJson(kept) : kept].flat();
  return readText(withChosenText(field)?.listItemValue).toLowerCase() || undefined;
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
