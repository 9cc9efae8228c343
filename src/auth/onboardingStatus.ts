import { AppHelper } from '../core/AppHelper';
import { parseJson } from '../core/lib/parseJson';
import { readNumber, readRecords, readText } from '../core/lib/readValues';
import { httpClient } from '../core/requests/httpClient';
import { StorageHelper } from '../core/storage/StorageHelper';
import type { SignInAnswer } from './types';

const { keyOnboardingStatus } = StorageHelper.keys;
/**
 * How long a sign-in waits for the onboarding status, in milliseconds: it decides which screen opens first.
 */
const PATIENCE = 15_000;
/** `PATIENCE` for somebody who had no onboarding left to do at their last sign-in. */
const SHORT_PATIENCE = 3000;
export const COMPLETED = 'completed';

interface ListItem {
  listItemId: number;
  listItemValue: string;
}

/** A field that an organisation keeps about each person: a choice from a list. */
interface OnboardingField {
  fieldName: string;
  fieldValue?: string | number;
  allowedValues?: ListItem[];
  /** The chosen item's text. */
  listItemValue?: string;
}

interface UserInfoReply {
  organizationalMetaDataFields?: OnboardingField[] | null;
}

interface SignInWithFields {
  authResponse: SignInAnswer;
  token: string;
  onboardingStatusField: OnboardingField | null;
  roleFieldData?: OnboardingField | null;
  /** The server did not send the person's fields. */
  isUnanswered?: boolean;
}

/** Looks up how far the person's onboarding is. If that fails, the sign-in continues. */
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
    if (reply.ok) fields = readRecords(reply.json<UserInfoReply | null>()?.organizationalMetaDataFields);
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
  const chosen = readRecords(allowedValues).find(
    ({ listItemId }) => readNumber(listItemId, Number.NaN) === chosenId,
  );
  return { ...field, listItemValue: chosen?.listItemValue ?? field.listItemValue };
}

/** Returns false if the server has not answered. */
async function storeOnboardingStatus(authResponse: SignInAnswer, isAgain = false): Promise<boolean> {
  const { onboardingStatusField, roleFieldData, isUnanswered } = await enrichWithOnboardingStatus({
    authResponse,
    token: '',
  });
  // Somebody else may have signed in while the server was answering.
  if (AppHelper.retrieveUserToken() !== authResponse.accessToken) return true;
  // Without an answer, the stored status still holds.
  if (isUnanswered) return false;
  if (isAgain && !onboardingStatusField) return true;
  const fields = [onboardingStatusField, roleFieldData].map(withChosenText);
  await StorageHelper.setItem(keyOnboardingStatus, JSON.stringify(fields));
  return true;
}

/**
 * Stores the onboarding status for the drawer and the onboarding pages, as [status, role]. Few organisations
 * use it, so a sign-in waits for it only a limited time; a later reply is still stored.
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

/** The stored onboarding status in lower case; undefined for people who have none. */
export async function readOnboardingStatus(): Promise<string | undefined> {
  const kept = await StorageHelper.getItemOrNull(keyOnboardingStatus);
  // This may also be the status field alone, not in a list.
  const [field] = [typeof kept === 'string' ? parseJson(kept) : kept].flat();
  return readText(withChosenText(field)?.listItemValue).toLowerCase() || undefined;
}

/**
 * Whether the person has finished the onboarding. The server is asked unless the stored status already says
 * so.
 */
export async function isOnboardingCompleted(): Promise<boolean> {
  if ((await readOnboardingStatus()) === COMPLETED) return true;
  const authResponse = {
    accessToken: AppHelper.retrieveUserToken(),
    authenticatedUser: AppHelper.getAppUser(),
  };
  // Whoever has just finished would be signed out if a single lost reply counted as a "no".
  if (!(await storeOnboardingStatus(authResponse, true))) await storeOnboardingStatus(authResponse, true);
  return (await readOnboardingStatus()) === COMPLETED;
}
