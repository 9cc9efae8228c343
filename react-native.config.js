/** Firebase's code is only for iPhone builds that have its settings file. Android never needs it. */
function hasFirebase() {
  try {
    return require('./ios/Podfile.properties.json')['ios.useFrameworks'] === 'dynamic';
  } catch {
    return false;
  }
}

const firebase = { platforms: { android: null, ios: hasFirebase() ? undefined : null } };

module.exports = {
  dependencies: { '@react-native-firebase/app': firebase, '@react-native-firebase/messaging': firebase },
};
