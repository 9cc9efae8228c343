const { withDangerousMod } = require('expo/config-plugins');

let hasChecked = false;

/** Prints which settings are still those for development, but only when the native projects are written. */
const withCheck = (config, platform) =>
  withDangerousMod(config, [
    platform,
    async (native) => {
      if (!hasChecked) {
        hasChecked = true;
        const { run } = await import('../scripts/project.mjs');
        await run('node', ['--no-warnings', 'scripts/checkSettings.mjs', '--phones']);
      }
      return native;
    },
  ]);

module.exports = (config) => withCheck(withCheck(config, 'android'), 'ios');
