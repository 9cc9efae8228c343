const { withPodfileProperties } = require('expo/config-plugins');

/** Firebase's code for iPhones comes as Swift packages, which need dynamic frameworks. */
module.exports = (config) =>
  withPodfileProperties(config, (podfile) => {
    podfile.modResults['ios.useFrameworks'] = 'dynamic';
    return podfile;
  });
