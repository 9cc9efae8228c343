import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../core/storage/StorageHelper';

const KEY = StorageHelper.keys.keyRefreshToken;

export function removeRefreshToken() {
  void StorageHelper.deleteItem(KEY);
}

export async function getRefreshToken(): Promise<string | null> {
  return ApplicationSettingsHelper.forceRelogin ? null : StorageHelper.getItemOrNull<string>(KEY);
}

/** The token that this window has stored last. */
let lastStored = '';

/** Lets the next start sign in without a password, where the organisation allows it. */
export async function storeRefreshToken(token?: string | null): Promise<void> {
  if (!token || ApplicationSettingsHelper.forceRelogin) {
    removeRefreshToken();
    return;
  }
  // A sign-in may store its token twice. Meanwhile, another window of the browser may have used it and got a newer one.
  if (token === lastStored && (await getRefreshToken())) return;
  lastStored = token;
  await StorageHelper.setItem(KEY, token);
}

/**
 * Stores what the server has given for a used token, unless another window of the browser has logged out or
 * signed in since.
 */
export async function replaceRefreshToken(used: string, token: string): Promise<void> {
  if ((await getRefreshToken()) === used) await storeRefreshToken(token);
}
