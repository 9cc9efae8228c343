import { defineConfig } from 'vite';
import { codeFiles } from './browser/codeFiles';
import { constants, modules } from './browser/modules';
import { fastRefresh, plugins } from './browser/plugins';

export default defineConfig(({ command }) => ({
  logLevel: 'error',
  define: { ...constants, __DEV__: String(command === 'serve'), global: 'globalThis' },
  resolve: modules,
  plugins: [plugins(), fastRefresh()],
  worker: { format: 'es', plugins },
  // People develop on what they ship; file by file, a start would take a thousand requests.
  experimental: { bundledDev: true },
  build: {
    outDir: 'dist/web',
    // Below "assets" lie the platform's own files.
    assetsDir: 'app',
    assetsInlineLimit: 0,
    chunkSizeWarningLimit: Number.POSITIVE_INFINITY,
    // What phone-only packages lack in a browser is undefined there.
    rolldownOptions: {
      shimMissingExports: true,
      checks: { eval: false, moduleLevelDirective: false },
      output: { codeSplitting: { groups: codeFiles } },
    },
  },
}));
