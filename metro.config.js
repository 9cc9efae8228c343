const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
const inProject = (folder) =>
  new RegExp(`^${path.join(__dirname, folder).replace(/[\\^$.*+?()[\]{}|]/g, '\\$&')}[/\\\\]`);

config.resolver.blockList = ['bench', 'backend', 'e2e', 'dist'].map(inProject);

module.exports = config;
