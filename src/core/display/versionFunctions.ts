import { buildSettings } from '../../platform/buildSettings';
import { updates } from '../../platform/updates';

export const versionFunctions = {
  /** The build's version, with the number of the update that runs on it: "v4.2.1.7". */
  async fetchBundleVersion(): Promise<string> {
    const base = buildSettings.DISPLAY_VERSION || buildSettings.VERSION;
    const label = await updates.getRunningLabel().catch(() => null);
    if (label === null) return `v${base}`;
    return base ? label.replace('v', () => `v${base}.`) : label;
  },
};
