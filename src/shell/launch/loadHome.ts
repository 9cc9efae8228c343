import { loadIcons } from '../../ui/icons/loadIcons';
import { preload } from '../../ui/pictures/useLoaded';
import { allFeatures, registry } from '../registry';
import { LoginViewStates } from '../store/actionTypes';
import type { AppStore } from '../store/configureStore';

/** Loads everything that the signed-in home needs to open. */
export async function loadHome() {
  await Promise.all([allFeatures(), preload(loadIcons)]);
  const { HOME_VIEW } = registry.screens();
  if (HOME_VIEW?.load) await preload(HOME_VIEW.load);
  return (await import('../home/DrawerNavigator')).DrawerNavigator;
}

/** Loads the home in advance. Failures don't matter: the home loads again when it opens, and reports them. */
export const fetchHome = () => void preload(loadHome).catch(() => undefined);

/** Loads the home while the server still checks the sign-in. Returns the function that unsubscribes. */
export function loadHomeEarly(store: AppStore): () => void {
  const end = store.subscribe(() => {
    if (store.getState().loginDetails.loginViewState !== LoginViewStates.SIGNING_IN) return;
    end();
    fetchHome();
  });
  return end;
}
