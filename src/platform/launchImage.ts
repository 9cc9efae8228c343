import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen';

const loadedAt = performance.now();

/** The picture that people see before the app draws anything. */
export interface LaunchImage {
  /** Call while the entry file loads: later the system has hidden it already. */
  keep(): void;
  hide(): void;
  /** For how many milliseconds they have seen it at least. */
  shownFor(): number;
}

export const launchImage: LaunchImage = {
  keep: () => {
    preventAutoHideAsync().catch(() => undefined);
  },
  hide: () => {
    hideAsync().catch(() => undefined);
  },
  shownFor: () => performance.now() - loadedAt,
};
