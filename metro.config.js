const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
const inProject = (folder) =>
  new RegExp(`^${path.join(__dirname, folder).replace(/[\\^$.*+?()[\]{}|]/g, '\\$&')}[/\\\\]`);

config.resolver.blockList = ['bench', 'backend', 'e2e', 'dist'].map(inProject);

// PubNub would replace the app's own `URL` with this polyfill, which supports less of the standard.
config.resolver.resolveRequest = (context, name, platform) =>
  name === 'react-native-url-polyfill/auto'
    ? { type: 'empty' }
    : context.resolveRequest(context, name, platform);

module.exports = config;
