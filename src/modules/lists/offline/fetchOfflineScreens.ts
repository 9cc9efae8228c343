import { session } from '../../../core/session/session';
import { logFailure } from '../../../models/logFailure';
import { deviceInfo } from '../../../platform/device';
import { registry } from '../../../shell/registry';
import { afterLoads } from '../../../ui/lists/loads';
import { fetchOfflinePlayers } from '../../fetchOfflinePlayers';

/**
 * In a browser, the code of what is needed without a connection: the list of downloads for everybody, and the
 * players for those who have something there. On a slow line the screen in front goes first.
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
