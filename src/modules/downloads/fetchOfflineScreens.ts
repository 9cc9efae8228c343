import { session } from '../../core/session/session';
import { logFailure } from '../../models/logFailure';
import { deviceInfo } from '../../platform/device';
import { registry } from '../../shell/registry';
import { afterLoads } from '../../ui/lists/loads';
import { fetchOfflinePlayers } from './fetchOfflinePlayers';

/**
 * Loads what is needed offline while there is still a connection: for the downloads, what was completed on
 * other devices; in a browser also the code of their list and players. Waits until the current screen has loaded.
 * At the end, deletes what remains of downloads that nobody has finished.
 */
export async function fetchOfflineScreens(): Promise<void> {
  const end = session.getSessionEnd();
  await afterLoads();
  if (end.aborted) return;
  try {
    if (deviceInfo.isBrowser) await registry.screens().OFFLINE_VIEW?.load();
    const { downloadedModules } = await import('./downloadedModules');
    const downloads = await downloadedModules();
    if (end.aborted) return;
    if (downloads.length > 0) {
      await fetchOfflinePlayers();
      const { addCompletedToDownloads } = await import('./addCompletedToDownloads');
      if (!end.aborted) await addCompletedToDownloads(downloads.map(({ moduleId }) => moduleId));
    }
    const { deleteLeftovers } = await import('./deleteLeftovers');
    if (!end.aborted) await deleteLeftovers();
  } catch (failure) {
    logFailure('fetchOfflineScreens', failure);
  }
}
