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
  /** Calls the listener once: when the app is next in front again. Returns a function that ends the wait. */
  onReturn(listener: () => void): () => void {
    const end = appState.subscribe((state) => {
      if (state !== 'active') return;
      end();
      listener();
    });
    return end;
  },
};
