const { readFileSync } = require('node:fs');
const { dirname, join } = require('node:path');
const { AndroidConfig, withAndroidStyles } = require('expo/config-plugins');

const FIELD = 'ReactAndroid/src/main/java/com/facebook/react/views/textinput/ReactEditText.kt';
/** React Native's source contains this name once its text fields are drawn as high as they were measured. */
// Seen with react-native 0.88.
const MENDED = 'LocalePreferredLineHeight';

const refused = [
  // In dark mode, some manufacturers' phones recolour light apps: texts and icons could hardly be read.
  'android:forceDarkAllowed',
  // For some languages, Android 15 draws higher lines than React Native has measured: growing fields would cut off
  // their first one.
  'android:useLocalePreferredLineHeightForMinimum',
  'android:useBoundsForWidth',
];

module.exports = (config) =>
  withAndroidStyles(config, (native) => {
    const source = join(dirname(require.resolve('react-native/package.json')), FIELD);
    if (readFileSync(source, 'utf8').includes(MENDED)) {
      throw new Error(
        `React Native's fields know "${MENDED}": see which lines androidTheme.cjs still needs.`,
      );
    }
    const parent = AndroidConfig.Styles.getAppThemeGroup();
    for (const name of refused) {
      AndroidConfig.Styles.assignStylesValue(native.modResults, { add: true, value: 'false', name, parent });
    }
    return native;
  });
