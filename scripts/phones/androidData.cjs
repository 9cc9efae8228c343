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

/** Since Android 12 a move to a new phone takes an app's data along, and so the session, unless rules say otherwise. */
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
    // Android 10 opens the shared Downloads to an app only so; newer ones do without, and ignore it.
    application.$['android:requestLegacyExternalStorage'] = 'true';
    return native;
  });
