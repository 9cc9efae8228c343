import { StorageHelper } from '../core/storage/StorageHelper';

/** Where it is remembered that somebody has accepted cookies on this device. */
export const consentKey = ({ userId, dbPointer }: Record<string, any>) =>
  `${StorageHelper.keys.keyIsConsentEnabled}${userId}${String(dbPointer ?? '').toLowerCase()}`;
