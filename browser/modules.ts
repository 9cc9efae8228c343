import { join } from 'node:path';
import appConfig from '../app.config';

const standIn = (name: string) => join(import.meta.dirname, 'standIns', name);

/** How the browser build and the unit tests, which use the same code as browsers, find their modules. */
export const modules = {
  alias: [
    { find: /^react-native$/, replacement: 'react-native-web' },
    { find: /^expo$/, replacement: standIn('expo.js') },
    { find: /^expo-constants$/, replacement: standIn('constants.js') },
    { find: /^color$/, replacement: standIn('color.ts') },
    { find: /^react-native-screens$/, replacement: standIn('screens.js') },
    {
      find: '@react-native/assets-registry/registry',
      replacement: 'react-native-web/dist/modules/AssetRegistry',
    },
    // Browsers draw the original pictures, which are sharp at every size.
    { find: /(\/assets\/images\/\w+)\.(?:png|jpg)$/, replacement: '$1.svg' },
  ],
  extensions: ['.web.tsx', '.web.ts', '.web.mjs', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
  mainFields: ['browser', 'module', 'main'],
  conditions: ['browser', 'module', 'import', 'default'],
};

export const constants = {
  'import.meta.env.APP_NAME': JSON.stringify(appConfig.name),
  'process.env.EXPO_OS': '"web"',
  // Without the settings for phones, which browsers don't need.
  'process.env.APP_MANIFEST': JSON.stringify(
    JSON.stringify({ name: appConfig.name, version: appConfig.version, extra: appConfig.extra }),
  ),
};
