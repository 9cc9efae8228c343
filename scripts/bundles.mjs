// npm run bundles: makes the Android and iOS bundles, uses each as a phone would, and writes the native projects.
// On CI, where it follows npm test, its last line sums up both.
import {
  copyFileSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { join } from 'node:path';
import { cache, install, root, run, serve } from './project.mjs';

const FOLDER = 'dist/phones';
const compilers = { darwin: 'osx-bin/hermesc', linux: 'linux64-bin/hermesc', win32: 'win64-bin/hermesc.exe' };

await install();
const totals = { passed: 0, failed: 0 };
const testTotals = join(cache, 'test-totals.json');
if (process.env.CI && existsSync(testTotals)) {
  Object.assign(totals, JSON.parse(readFileSync(testTotals, 'utf8')));
}

const expo = { EXPO_OFFLINE: '1', CI: '1' };
const report = (name, failure, since) => {
  totals[failure ? 'failed' : 'passed']++;
  console.log(`${failure ? '✗' : '✓'} ${name} (${((Date.now() - since) / 1000).toFixed(1)} s)`);
  if (failure) console.log(failure.slice(-20_000));
};
async function check(name, command, args, options) {
  const since = Date.now();
  const { code, output } = await run(command, args, { collect: true, ...options });
  report(name, code === 0 ? '' : output || `It ended with ${code}.`, since);
  return code === 0;
}

const server = await serve();
const configuration = join(cache, 'phones.json');

async function readConfiguration(env) {
  const { output } = await run('expo', ['config', '--type', 'introspect', '--json'], {
    collect: true,
    env: { ...expo, ...env },
  });
  const text = output.slice(output.indexOf('{'), output.lastIndexOf('}') + 1);
  return { output, text, ...JSON.parse(text || '{}') };
}

/** Phone settings whose faults would only show on people's phones */
async function checkConfiguration() {
  const since = Date.now();
  const plain = await readConfiguration({ KORVAL_APP_DOMAINS: '', KORVAL_IS_DEV_MODE: 'false' });
  const { output, text, ios, android, _internal } = await readConfiguration({
    KORVAL_BACK_END: server.origin,
    KORVAL_APP_DOMAINS: 'learn.example.com',
    KORVAL_BUILD_NUMBER: '42',
    KORVAL_GOOGLE_SERVICES_ANDROID: './google-services.json',
  });
  writeFileSync(configuration, text);
  const { infoPlist = {} } = ios ?? {};
  const { 'uses-permission': permissions = [], application = [] } =
    _internal?.modResults.android.manifest.manifest ?? {};
  const asked = permissions.flatMap(({ $ }) => ($['tools:node'] === 'remove' ? [] : $['android:name']));
  const services = application[0]?.service?.map(({ $ }) => $['android:name']);
  const missing = Object.entries({
    'the link host on iPhones': ios?.associatedDomains?.includes('applinks:learn.example.com'),
    'no list of link hosts without any': plain.ios && !JSON.stringify(plain.ios).includes('associated'),
    'the link host on Android': JSON.stringify(android?.intentFilters)?.includes('"learn.example.com"'),
    'the file for push messages': android?.googleServicesFile === './google-services.json',
    'messages in the background': plain.ios?.infoPlist?.UIBackgroundModes?.includes('remote-notification'),
    'a development build without a paid Apple account': ios && !ios.entitlements?.['aps-environment'],
    'sound in the background': services?.some((name) => name.startsWith('expo.modules.video.')),
    'the build number': infoPlist.CFBundleVersion === '42' && android?.versionCode === 42,
    'the question for Chrome': infoPlist.LSApplicationQueriesSchemes?.includes('googlechromes'),
    // The packages' default texts begin with "Allow $(": they appear where the app gives no reason.
    'a reason for each permission': !JSON.stringify(infoPlist).includes('"Allow $('),
    'only permissions that are used':
      asked.length > 0 &&
      !asked.some((name) => /WRITE_SETTINGS|ALERT_WINDOW|BACKGROUND_LOCATION|READ_MEDIA/.test(name)),
    'a session that stays on its phone': application[0]?.$['android:dataExtractionRules'],
  }).flatMap(([name, isThere]) => (isThere ? [] : name));
  report('phone settings', missing.length > 0 ? `Missing: ${missing.join(', ')}\n${output}` : '', since);
}

/** Node can't run bytecode, so the bundles are made as text: the same text that the compiler then gets. */
const makeBundles = () =>
  check(
    'Android and iOS bundles',
    'expo',
    ['export', '-p', 'android', '-p', 'ios', '--no-bytecode', '--no-minify', '--output-dir', FOLDER],
    { env: expo },
  );

/** Fails if a plugin no longer finds the native code that it changes, as after an upgrade of Expo. */
function writeNativeProjects() {
  const folder = join(root, 'dist/native');
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  for (const name of ['app.config.ts', 'package.json']) copyFileSync(join(root, name), join(folder, name));
  for (const name of ['assets', 'node_modules', 'plugins']) {
    // Windows lets everybody make a junction, but no other link.
    symlinkSync(join(root, name), join(folder, name), 'junction');
  }
  return check('native projects', 'expo', ['prebuild', '--no-install'], { cwd: folder, env: expo });
}

async function checkPlatform(platform) {
  const folder = join(root, FOLDER, '_expo/static/js', platform);
  const bundle = join(
    folder,
    readdirSync(folder).find((name) => name.endsWith('.js')),
  );
  const compiler = join(root, 'node_modules/hermes-compiler/hermesc', compilers[process.platform]);
  const target = join(cache, `${platform}.hbc`);
  await Promise.all([
    check(`${platform}: compiled`, compiler, ['-w', '-O0', '-emit-binary', '-out', target, bundle]),
    check(`${platform}: signs in and opens every screen`, 'node', [
      // check.mjs imports a module of the browser tests, which makes Node.js warn.
      '--disable-warning=MODULE_TYPELESS_PACKAGE_JSON',
      join(root, 'scripts/phones/check.mjs'),
      platform,
      bundle,
      configuration,
    ]),
  ]);
}

const [isMade] = await Promise.all([makeBundles(), checkConfiguration(), writeNativeProjects()]);
if (isMade) await Promise.all(['android', 'ios'].map(checkPlatform));
server.stop();

console.log(`${totals.passed} passed, ${totals.failed} failed`);
process.exit(totals.failed > 0 ? 1 : 0);
