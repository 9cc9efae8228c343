import { buildSettings } from '../../platform/buildSettings';
import { urlPart } from '../lib/urlPart';
import { session } from '../session/session';
import type { AppUser } from '../session/types';
import { encryptWithPassPhrase } from '../storage/passPhraseCipher';

type Filling = [placeholder: string, value: () => unknown];

/** Fills each placeholder once. Encoded values hold no braces, so none can form another placeholder. */
export const fillPlaceholders = (url: string, fillings: Filling[]): string =>
  fillings.reduce(
    (filled, [placeholder, value]) => filled.replace(placeholder, () => urlPart(value() ?? '')),
    url,
  );

export function replaceURLParamsWithUser({
  url,
  user = session.getAppUser(),
}: {
  url: string | null | undefined;
  user?: AppUser;
}): string {
  if (!url) return '';
  return fillPlaceholders(url, [
    ['{firstName}', () => user?.firstName],
    ['{lastName}', () => user?.lastName],
    ['{userEmail}', () => user?.email],
    ['{userName}', () => user?.userName],
    ['{mobileNumber}', () => user?.metaInformation?.mobile_Number],
    ['{employeeId}', () => user?.userName],
  ]);
}

/** An access key for addresses: the current time, encrypted with the shared pass phrase. */
export const getCipherValue = (): string =>
  encryptWithPassPhrase(String(Date.now()), buildSettings.STORAGE_PASS_PHRASE);

export function replaceUrlParameters(url: string | null | undefined): string {
  if (!url) return '';
  const user = session.getAppUser();
  const filled = fillPlaceholders(url, [
    ['{firstName}', () => user?.firstName],
    ['{lastName}', () => user?.lastName],
    ['{userEmail}', () => user?.email],
    ['{userId}', () => user?.userId],
    ['{dbPointer}', () => user?.dbPointer],
    ['{employeeId}', () => user?.userName],
    ['{access_key}', getCipherValue],
  ]);
  // Any address may contain {accessToken}, but only the organisation's own servers get the token.
  return fillPlaceholders(filled, [
    ['{accessToken}', () => (session.isTrustedUrl(filled) ? session.retrieveUserToken() : '')],
  ]);
}
