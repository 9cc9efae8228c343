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
  // Bundles during development, too: served file by file, the app would start with a thousand requests.
  experimental: { bundledDev: true },
  build: {
    outDir: 'dist/web',
    // Not "assets": the platform's own files are below that path.
    assetsDir: 'app',
    // Shown in place of what can't be loaded, so it has to be there without a connection.
    assetsInlineLimit: (file) => file.endsWith('/appCrash.svg'),
    chunkSizeWarningLimit: Number.POSITIVE_INFINITY,
    // Names that a package doesn't export for browsers are undefined there: only phones use them.
    rolldownOptions: {
      shimMissingExports: true,
      checks: { eval: false, moduleLevelDirective: false },
      output: { codeSplitting: { groups: codeFiles } },
    },
  },
}));
