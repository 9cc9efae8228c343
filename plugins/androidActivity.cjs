const {
  AndroidConfig,
  CodeGenerator,
  withAndroidManifest,
  withGradleProperties,
  withMainActivity,
} = require('expo/config-plugins');

/**
 * If the system has ended the app, a tapped link or notification comes right after the activity is created
 * again. It would be lost if the update client still delayed the start then.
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

/** Release builds shrink the code within Gradle, for which the template's 2 GB can be too little. */
const withMoreMemory = (config) =>
  withGradleProperties(config, (native) => {
    const memory = '-Xmx4096m -XX:MaxMetaspaceSize=1024m';
    AndroidConfig.BuildProperties.updateAndroidBuildProperty(native.modResults, 'org.gradle.jvmargs', memory);
    return native;
  });

const dropsFalseNotices = `  private fun dropFalseNotice(opened: android.content.Intent?) {
    if (opened == null) return
    // Web pages and other apps can send any link. What comes with it would be taken for a tapped notification.
    // Some browsers let a page choose the action.
    val isLink = opened.action == android.content.Intent.ACTION_VIEW ||
      opened.hasCategory(android.content.Intent.CATEGORY_BROWSABLE)
    if (isLink) opened.replaceExtras(android.os.Bundle())
    // If a notification's text begins with a bracket, it would be taken for the data, and the real data would be lost.
    // Seen with expo-notifications 58.1.
    val text = opened.getStringExtra("body").orEmpty().trimStart()
    if (text.startsWith("[") || text.startsWith("{")) opened.removeExtra("body")
  }

  override fun onNewIntent(intent: android.content.Intent) {
    dropFalseNotice(intent)
    super.onNewIntent(intent)
  }
`;

const forgetsOldIntent = `    // Brought back by the system, the app must not follow its old link or notification again.
    if (savedInstanceState != null || intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0) {
      intent = android.content.Intent()
    }
    dropFalseNotice(intent)`;

const withSafeIntents = (config) =>
  withMainActivity(config, (native) => {
    const addBefore = (anchor, tag, newSrc) => {
      const { contents } = native.modResults;
      const place = { src: contents, anchor, offset: 0, comment: '    //' };
      native.modResults.contents = CodeGenerator.mergeContents({ ...place, tag, newSrc }).contents;
    };
    addBefore(/super\.onCreate\(/, 'korval-old-intent', forgetsOldIntent);
    addBefore(/override fun onCreate\(/, 'korval-false-notice', dropsFalseNotices);
    return native;
  });

/**
 * Without "navigation", connecting a keyboard restarts the app, and forms are lost. "density" is left out:
 * when the display size changes, many texts on open screens would keep their old size and be cut off.
 */
const withMoreChanges = (config) =>
  withAndroidManifest(config, (native) => {
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(native.modResults);
    activity['android:configChanges'] += '|navigation';
    return native;
  });

module.exports = (config) => withMoreMemory(withoutDelay(withSafeIntents(withMoreChanges(config))));
