/** Builds without Firebase's settings file for iPhones are made without its code; Android never needs that. */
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
