import { AppState } from 'react-native';

/** "active", "inactive" or "background". */
export type AppStateName = string;

export const appState = {
  current: (): AppStateName => AppState.currentState ?? 'active',
  /** Returns a function that unsubscribes. */
  subscribe: (listener: (state: AppStateName) => void): (() => void) => {
    const subscription = AppState.addEventListener('change', listener);
    return () => subscription?.remove();
  },
};
