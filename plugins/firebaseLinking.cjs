const { withPodfileProperties } = require('expo/config-plugins');
const withFirebase = require('@react-native-firebase/app/app.plugin');

/**
 * Firebase's code is only for iPhones, where it comes as Swift packages, which need dynamic frameworks. Its
 * plugin would demand a settings file for Android, too.
 */
module.exports = (config) => {
  const android = { ...config.mods?.android };
  const linked = withFirebase(config);
  return withPodfileProperties({ ...linked, mods: { ...linked.mods, android } }, (podfile) => {
    podfile.modResults['ios.useFrameworks'] = 'dynamic';
    return podfile;
  });
};
