import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { logFailure } from '../../models/logFailure';
import { getAllProviders } from '../../models/module/requests';
import type { LiveWatcher } from '../LiveClassHelper';
import { getLiveConfiguration } from './requests';

/** Watches for the live sessions of whoever is signed in; null where their organisation has none. */
export async function startWatcher(): Promise<LiveWatcher | null> {
  const user = AppHelper.getAppUser();
  // `isQuorbiaEnabled` looks at the providers that this loads.
  await getAllProviders();
  if (!AppHelper.isQuorbiaEnabled()) return null;
  const config = await getLiveConfiguration();
  // Servers with a socket address announce their classes in another way.
  if (config?.apiSocketServerUrl !== '') return null;
  // The channels' client is large: only those who have live events load it.
  const { PubNubQuorbiaHelper } = await import('./PubNubQuorbiaHelper');
  if (AppHelper.getAppUser() !== user) return null;

  const helper = new PubNubQuorbiaHelper(config, user.dbPointer);
  const refresh = async () => {
    const newest = await getLiveConfiguration();
    if (!newest || helper.isStopped) return;
    void helper.refreshQuorbiaSession();
    helper.refreshV1Session(newest);
  };
  // While the phone slept, classes may have begun and ended unnoticed.
  const catchUp = () => void refresh().catch((failure) => logFailure('LiveClassHelper', failure));
  AppEvents.bind('refreshOutdated', catchUp);
  return {
    get activeSessions() {
      return helper.activeSessions;
    },
    refresh,
    clearSessions: () => helper.clearSessions(),
    stop: () => {
      AppEvents.unbind('refreshOutdated', catchUp);
      helper.stop();
    },
    sendActivitySubmissionMessageFromLearner: (submission) =>
      helper._sendActivitySubmissionMessageFromLearner(submission),
  };
}
