import { reloadAppAsync } from 'expo';

/** Starts the app's code afresh, in the same process. */
export const restart = (reason = 'restart'): Promise<void> => reloadAppAsync(reason);

/** Whether a restart can bring code that could not be loaded: on phones all of it came with the app. */
export const canBringCode = async () => false;
