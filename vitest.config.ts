import { defineConfig } from 'vitest/config';
import appConfig from './app.config';

const web = ['.web.tsx', '.web.ts', '.web.mjs', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'];
const mainFields = ['browser', 'module', 'main'];
const conditions = ['browser', 'module', 'import', 'default'];

export default defineConfig({
  logLevel: 'error',
  define: {
    __DEV__: 'true',
    'process.env.EXPO_OS': '"web"',
    'process.env.APP_MANIFEST': JSON.stringify(JSON.stringify(appConfig)),
  },
  resolve: {
    alias: [
      { find: /^react-native$/, replacement: 'react-native-web' },
      { find: /^expo$/, replacement: 'expo-modules-core' },
      {
        find: '@react-native/assets-registry/registry',
        replacement: 'react-native-web/dist/modules/AssetRegistry',
      },
    ],
    extensions: web,
    mainFields,
    conditions,
  },
  ssr: { resolve: { conditions, mainFields }, noExternal: true },
  test: {
    environment: 'happy-dom',
    include: ['src/**/*.test.{ts,tsx}', 'backend/**/*.test.ts', 'scripts/**/*.test.ts'],
    setupFiles: ['./test/setup.ts'],
    server: { deps: { inline: true } },
    restoreMocks: true,
    // A first run on a busy machine reads every module anew.
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
});
