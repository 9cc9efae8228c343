import { StorageHelper } from '../core/storage/StorageHelper';

/** The storage key for whether this person has accepted cookies on this device. */
export const consentKey = ({ userId, dbPointer }: Record<string, any>) =>
  `${StorageHelper.keys.keyIsConsentEnabled}${userId}${String(dbPointer ?? '').toLowerCase()}`;
