import { reloadAppAsync } from 'expo';

/** Starts the app's code afresh, in the same process. */
export const restart = (reason = 'restart'): Promise<void> => reloadAppAsync(reason);
