import { reloadAppAsync } from 'expo';

/** Starts the app's code afresh, in the same process. */
export const restart = (reason = 'restart'): Promise<void> => reloadAppAsync(reason);

/** Whether a restart may help when code failed to load. Not on phones: all code is installed there. */
export const canBringCode = async () => false;

/** Whether the server has a newer version of the app than the open one. Phones get theirs in other ways. */
export const hasNewVersion = async () => false;
