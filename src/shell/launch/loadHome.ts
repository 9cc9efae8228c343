import { loadIcons } from '../../ui/icons/loadIcons';
import { preload } from '../../ui/pictures/useLoaded';
import { allFeatures, registry } from '../registry';
import { LoginViewStates } from '../store/actionTypes';
import type { AppStore } from '../store/configureStore';

/** All that has to be there when the signed-in home opens. */
export async function loadHome() {
  await Promise.all([allFeatures(), preload(loadIcons)]);
  const { HOME_VIEW } = registry.screens();
  if (HOME_VIEW?.load) await preload(HOME_VIEW.load);
  return registry.views().DrawerNavigator!();
}

/** The home itself asks again, and says so when it cannot be had. */
export const fetchHome = () => void preload(loadHome).catch(() => undefined);

/** Fetches the home while the server is still asked who it is. The result ends the waiting. */
export function loadHomeEarly(store: AppStore): () => void {
  const end = store.subscribe(() => {
    if (store.getState().loginDetails.loginViewState !== LoginViewStates.SIGNING_IN) return;
    end();
    fetchHome();
  });
  return end;
}
