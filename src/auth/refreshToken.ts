import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../core/storage/StorageHelper';

const KEY = StorageHelper.keys.keyRefreshToken;

export function removeRefreshToken() {
  void StorageHelper.deleteItem(KEY);
}

/** Lets the next start sign in without a password, where the organisation allows it. */
export function storeRefreshToken(token?: string | null) {
  if (token && !ApplicationSettingsHelper.forceRelogin) void StorageHelper.setItem(KEY, token);
  else removeRefreshToken();
}

export async function getRefreshToken(): Promise<string | null> {
  return ApplicationSettingsHelper.forceRelogin ? null : StorageHelper.getItemOrNull<string>(KEY);
}
