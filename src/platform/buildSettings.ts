import { requireOptionalNativeModule } from 'expo';
import Constants from 'expo-constants';
import { Platform } from 'react-native';
import type { BuildSettings } from '../../app.config';

/** What the installed build was made with, as text on Android. */
function readInstalledSettings(): object | undefined {
  const { manifest } = requireOptionalNativeModule('ExponentConstants') ?? {};
  return (typeof manifest === 'string' ? JSON.parse(manifest) : manifest)?.extra;
}

// An over-the-air release may come without settings of its own.
const built = (Constants.expoConfig?.extra ?? readInstalledSettings() ?? {}) as BuildSettings;

// A browser build made for development or tests takes a few settings from its address bar
// ("?run.ENV=gaskel&run.PLATFORM=ios") and keeps them while the tab is open.
const runKeys = [
  'PLATFORM',
  'ENV',
  'THEME_NAME',
  'AUTOMATION_LABELS',
  'TABLET',
  'MSAL_CLIENT_ID',
  'MEDIA_SERVER',
] as const;

function readRunSettings(): Record<string, string> {
  if (Platform.OS !== 'web' || built.ALLOW_RUN_SETTINGS !== 'true' || typeof window === 'undefined')
    return {};
  const settings: Record<string, string> = {};
  const asked = new URLSearchParams(window.location?.search ?? '');
  for (const key of runKeys) {
    try {
      const value = asked.get(`run.${key}`);
      if (value !== null) window.sessionStorage.setItem(`run.${key}`, value);
      const kept = window.sessionStorage.getItem(`run.${key}`);
      if (kept) settings[key] = kept;
    } catch {
      // A browser that refuses storage runs with the built settings.
    }
  }
  return settings;
}

export type Settings = BuildSettings & { PLATFORM?: string; TABLET?: string };

/** The build's settings, as texts; "true" means on. */
export const buildSettings: Settings = { ...built, ...readRunSettings() };
