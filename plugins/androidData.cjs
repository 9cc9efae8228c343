const { mkdirSync, writeFileSync } = require('node:fs');
const { join } = require('node:path');
const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins');

const NAME = 'data_extraction_rules';
const places = ['root', 'file', 'database', 'sharedpref'];
const excluded = [...places, ...places.map((place) => `device_${place}`), 'external'];
const rules = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
  <device-transfer>
${excluded.map((place) => `    <exclude domain="${place}" path="." />`).join('\n')}
  </device-transfer>
</data-extraction-rules>
`;

/** Since Android 12, moving to a new phone copies an app's data with the session, unless rules forbid it. */
const withoutTransfer = (config) =>
  withDangerousMod(config, [
    'android',
    (native) => {
      const folder = join(native.modRequest.platformProjectRoot, 'app/src/main/res/xml');
      mkdirSync(folder, { recursive: true });
      writeFileSync(join(folder, `${NAME}.xml`), rules);
      return native;
    },
  ]);

module.exports = (config) =>
  withAndroidManifest(withoutTransfer(config), (native) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(native.modResults);
    application.$['android:dataExtractionRules'] = `@xml/${NAME}`;
    // Only Android 10 needs this to let the app into the shared Downloads; newer versions ignore it.
    application.$['android:requestLegacyExternalStorage'] = 'true';
    return native;
  });
