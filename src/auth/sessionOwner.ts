import { readRecord } from '../core/lib/readValues';
import { StorageHelper } from '../core/storage/StorageHelper';

/** Whose session was the last one on this device, even if it has run out; {} if nobody's. */
export const readSessionOwner = async () =>
  readRecord(await StorageHelper.getItemOrNull(StorageHelper.keys.keySessionOwner));
