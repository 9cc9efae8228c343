import { defineConfig } from 'vitest/config';
import { constants, modules } from './browser/modules';

const { mainFields, conditions } = modules;

export default defineConfig({
  logLevel: 'error',
  define: { ...constants, __DEV__: 'true' },
  resolve: modules,
  ssr: { resolve: { conditions, mainFields }, noExternal: true },
  test: {
    environment: 'happy-dom',
    include: [
      'src/**/*.test.{ts,tsx}',
      'backend/**/*.test.ts',
      'browser/**/*.test.ts',
      'scripts/**/*.test.ts',
    ],
    setupFiles: ['./test/setup.ts'],
    server: { deps: { inline: true } },
    restoreMocks: true,
    // Modules are transformed once, not at every run.
    fsModuleCache: true,
    fsModuleCachePath: './.cache/vitest',
    // On a busy machine, the first run takes a long time to read every module.
    testTimeout: 180_000,
    hookTimeout: 180_000,
    // A second try, as for the browser tests
    retry: process.env.CI ? 1 : 0,
  },
});
