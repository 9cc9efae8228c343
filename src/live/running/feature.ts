import { AppHelper } from '../../core/AppHelper';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { logFailure } from '../../models/logFailure';
import { appState } from '../../platform/appState';
import { network } from '../../platform/network';
import type { Feature } from '../../shell/registry';
import { provideSessionService } from '../../shell/session/sessionServices';
import { LiveClassHelper } from '../LiveClassHelper';

/** In milliseconds after the sign-in: loading the large client would slow the home down. */
const START_DELAY = 3000;
let starting: ReturnType<typeof setTimeout> | undefined;
let stopWaiting = () => {};

/**
 * Watches for live classes once there is a connection. After a failure, tries again with the next connection, or
 * when the app comes to the front.
 */
function watch() {
  let isOnline = false;
  let isStarted = false;
  const start = async () => {
    if (!isOnline || isStarted) return;
    isStarted = true;
    try {
      await LiveClassHelper.init();
    } catch (failure) {
      isStarted = false;
      logFailure('LiveClassHelper', failure);
    }
  };
  stopWaiting();
  const stopListening = network.subscribe(({ isConnected }) => {
    isOnline = isConnected;
    void start();
  });
  const stopFollowing = appState.subscribe((state) => state === 'active' && void start());
  stopWaiting = () => {
    stopListening();
    stopFollowing();
  };
}

provideSessionService('liveClasses', {
  isAvailable: () => ApplicationSettingsHelper.isLiveNowAvailable,
  start: () => {
    clearTimeout(starting);
    starting = setTimeout(watch, START_DELAY);
  },
  clear: LiveClassHelper.clearLiveSessions,
  end: () => {
    clearTimeout(starting);
    stopWaiting();
    LiveClassHelper.stop();
  },
});

/** Classes that run right now (`isLiveNowAvailable`). */
export const runningClasses: Feature = {
  widgets: { liveNow: { load: async () => (await import('./LiveNowWidget')).LiveNowWidget } },
  homeTabs: {
    LIVE_MODULE_TAB_ITEM: {
      load: async () => (await import('./LiveModulesListView')).LiveModulesListView,
      order: 80,
      label: (_texts, count) => `${AppHelper.getLiveNowTitle()} ${count}`,
    },
  },
};
