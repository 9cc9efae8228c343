import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen';

/** The picture that the system shows from the start of the process; browsers have none. */
export const launchImage = {
  /** Call while the entry file loads: later the system has hidden it already. */
  keep: (): void => {
    preventAutoHideAsync().catch(() => undefined);
  },
  hide: (): void => {
    hideAsync().catch(() => undefined);
  },
};
