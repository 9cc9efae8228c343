import { session } from '../../../core/session/session';
import { logFailure } from '../../../models/logFailure';
import { deviceInfo } from '../../../platform/device';
import { registry } from '../../../shell/registry';
import { afterLoads } from '../../../ui/lists/loads';
import { fetchOfflinePlayers } from '../../fetchOfflinePlayers';

/**
 * In a browser, loads the code that is needed offline while there is still a connection: the list of
 * downloads, and the players if there are any downloads. Waits until the current screen has loaded.
 */
export async function fetchOfflineScreens(): Promise<void> {
  if (!deviceInfo.isBrowser) return;
  const end = session.getSessionEnd();
  await afterLoads();
  if (end.aborted) return;
  try {
    await registry.screens().OFFLINE_VIEW?.load();
    const { downloadedModules } = await import('./downloadedModules');
    if (!end.aborted && (await downloadedModules()).length > 0) await fetchOfflinePlayers();
  } catch (failure) {
    logFailure('fetchOfflineScreens', failure);
  }
}
