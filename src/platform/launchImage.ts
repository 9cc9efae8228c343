import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen';

/**
 * When the bundle began to run, long before this file loads. If that time ever comes from another clock, such as
 * `Date.now()`, it is larger, and this file's own time counts.
 */
const startedAt = Math.min(__BUNDLE_START_TIME__, performance.now());

/** The splash screen, which is visible until the app draws something. */
export interface LaunchImage {
  /** Call this while the entry file loads: later, the system has already hidden the splash screen. */
  keep(): void;
  hide(): void;
  /** For how many milliseconds the splash screen has been visible, at least. */
  shownFor(): number;
}

export const launchImage: LaunchImage = {
  keep: () => {
    preventAutoHideAsync().catch(() => undefined);
  },
  hide: () => {
    hideAsync().catch(() => undefined);
  },
  shownFor: () => performance.now() - startedAt,
};
