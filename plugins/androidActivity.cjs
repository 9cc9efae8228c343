const {
  AndroidConfig,
  CodeGenerator,
  withAndroidManifest,
  withGradleProperties,
  withMainActivity,
} = require('expo/config-plugins');

/**
 * If the system has ended the app, a tapped link or notice comes right after the activity is created again.
 * It would be lost if the update client still delayed the start then.
 */
const withoutDelay = (config) =>
  withGradleProperties(config, (native) => {
    native.modResults.push({
      type: 'property',
      key: 'EX_UPDATES_ANDROID_DELAY_LOAD_APP',
      value: 'false',
    });
    return native;
  });

const forgetsOldIntent = `    // Brought back by the system, the app must not follow its old link or notice again.
    if (savedInstanceState != null || intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0) {
      intent = android.content.Intent()
    }`;

const withoutOldIntent = (config) =>
  withMainActivity(config, (native) => {
    native.modResults.contents = CodeGenerator.mergeContents({
      tag: 'korval-old-intent',
      src: native.modResults.contents,
      newSrc: forgetsOldIntent,
      anchor: /super\.onCreate\(/,
      offset: 0,
      comment: '    //',
    }).contents;
    return native;
  });

/**
 * Without "navigation", connecting a keyboard starts the app anew, and forms are lost. "density" is left out: when
 * the display size changes, many texts on open screens would keep their old size and be cut off.
 */
const withMoreChanges = (config) =>
  withAndroidManifest(config, (native) => {
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(native.modResults);
    activity['android:configChanges'] += '|navigation';
    return native;
  });

module.exports = (config) => withoutDelay(withoutOldIntent(withMoreChanges(config)));
