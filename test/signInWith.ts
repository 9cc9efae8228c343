import { session } from '../src/core/session/session';
import { ApplicationSettingsHelper } from '../src/core/settings/ApplicationSettingsHelper';

/** Signs in somebody whose organisation has these settings, given by their ids. */
export function signInWith(settings: Record<number, unknown>, user: Record<string, unknown> = {}) {
  session.setAppUser({
    getSettingValue: (id: number) =>
      typeof settings[id] === 'object' ? JSON.stringify(settings[id]) : (settings[id] ?? ''),
    isK12Segment: () => false,
    ...user,
  } as any);
  ApplicationSettingsHelper.resetApplicationSettings();
}
