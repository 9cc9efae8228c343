const { withDangerousMod } = require('expo/config-plugins');

let hasChecked = false;

/** Says what the native projects still take from development: only when they are written, not whenever settings are read. */
const withCheck = (config, platform) =>
  withDangerousMod(config, [
    platform,
    async (native) => {
      if (!hasChecked) {
        hasChecked = true;
        const { run } = await import('../project.mjs');
        await run('node', ['--no-warnings', 'scripts/checkSettings.mjs']);
      }
      return native;
    },
  ]);

module.exports = (config) => withCheck(withCheck(config, 'android'), 'ios');
