import { expect, it, vi } from 'vitest';

const native = vi.hoisted(() => ({ manifest: undefined as unknown }));
vi.mock('expo-constants', () => ({ default: { expoConfig: null } }));
vi.mock('expo', () => ({ requireOptionalNativeModule: () => native }));

const installed = { extra: { SERVER: 'https://api.example.com/' } };

it.each([
  ['Android', JSON.stringify(installed)],
  ['iPhones', installed],
])(
  'keeps the settings of the installed build after a release that brings none, on %s',
  async (_, manifest) => {
    native.manifest = manifest;
    vi.resetModules();
    const { buildSettings } = await import('./buildSettings');
    expect(buildSettings.SERVER).toBe('https://api.example.com/');
  },
);
