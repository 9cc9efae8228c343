import type { UpdateService } from './updateTypes';

export type { Release, UpdateService } from './updateTypes';

const metadataOf = (manifest: object | undefined) =>
  (manifest && 'metadata' in manifest ? manifest.metadata : {}) as { label?: string; isMandatory?: unknown };

/**
 * The system's update client accepts only releases that carry the signature of the build's certificate;
 * a build without a certificate has no updates (app.config.ts).
 */
export const updates: UpdateService = {
  check: async (deploymentKey) => {
    const { checkForUpdateAsync, isEmbeddedLaunch, isEnabled, setExtraParamAsync } = await import(
      'expo-updates'
    );
    if (!isEnabled) return null;
    if (deploymentKey) await setExtraParamAsync('deployment-key', deploymentKey);
    const found = await checkForUpdateAsync();
    // A faulty release is taken back by sending everybody to the build's own code, even if it runs already.
    const isTakenBack = found.isRollBackToEmbedded && !isEmbeddedLaunch;
    if (!found.isAvailable && !isTakenBack) return null;
    const { label = '', isMandatory } = metadataOf(found.manifest);
    return { label, isMandatory: String(isMandatory) === 'true' };
  },
  download: async (onProgress) => {
    const { addUpdatesStateChangeListener, fetchUpdateAsync } = await import('expo-updates');
    const progress = addUpdatesStateChangeListener(({ context }) => {
      if (context.isDownloading) onProgress?.(context.downloadProgress, 1);
    });
    try {
      const { isNew, isRollBackToEmbedded } = await fetchUpdateAsync();
      if (!isNew && !isRollBackToEmbedded) throw new Error('There is no newer release');
      onProgress?.(1, 1);
    } finally {
      progress.remove();
    }
  },
  apply: async () => (await import('expo-updates')).reloadAsync(),
  getRunningLabel: async () => {
    const { isEmbeddedLaunch, isEnabled, manifest } = await import('expo-updates');
    if (!isEnabled || isEmbeddedLaunch) return null;
    return metadataOf(manifest).label ?? null;
  },
};
