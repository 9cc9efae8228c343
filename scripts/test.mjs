// npm test: every check. With --quick: types, lint and the unit tests of what changed.
import { readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { findBrowser } from './findBrowser.mjs';
import { cache, ensureBrowser, install, root, run } from './project.mjs';

const isQuick = process.argv.includes('--quick');
/** Whether git can tell what changed: a copy from a ZIP file, for example, has no history. */
const knowsChanges = async () =>
  (await run('git', ['ls-files', '--error-unmatch', 'package.json'], { collect: true })).code === 0;
const started = Date.now();
const totals = { passed: 0, failed: 0 };

const report = (name, { passed, failed, output = '' }, since) => {
  totals.passed += passed;
  totals.failed += failed;
  const seconds = ((Date.now() - since) / 1000).toFixed(1);
  console.log(`${failed > 0 ? '✗' : '✓'} ${name}: ${passed} passed, ${failed} failed (${seconds} s)`);
  if (failed > 0) console.log(output.slice(-20_000));
};

async function check(name, command, args, options = {}) {
  const since = Date.now();
  const { code, output } = await run(command, args, { collect: true, ...options });
  report(name, { passed: code === 0 ? 1 : 0, failed: code === 0 ? 0 : 1, output }, since);
  return code === 0;
}

/** Runs a test runner that writes its counts into a JSON file. */
async function tests(name, command, args, countsOf, options = {}) {
  const since = Date.now();
  const file = join(cache, `${name.replace(/\W+/g, '-')}.json`);
  rmSync(file, { force: true });
  // All tests at once keep the machine busy: give each of them more time.
  const env = { IS_BUSY: '1', ...options.env };
  const { code, output } = await run(command, args(file), { collect: true, ...options, env });
  let counts = { passed: 0, failed: 1 };
  try {
    counts = countsOf(JSON.parse(readFileSync(file, 'utf8')));
  } catch {
    // A runner that crashed has written no results: its output says why.
  }
  if (code !== 0 && counts.failed === 0) counts.failed = 1;
  report(name, { ...counts, output }, since);
}

/** Nearly all tests depend on these files. For them, the type check and a few tests are enough. */
const SHARED_NAMES =
  /^src\/(core\/languages\/en\/|core\/settings\/entitlementSwitches\.ts$|shell\/RouteNames\.ts$)/;
const TESTS_OF_NAMES = [
  'src/core/languages',
  'src/core/languages/en',
  'src/core/settings',
  'backend/data/languages',
];
/** Finds screens whose feature isn't registered. */
const TEST_OF_SCREENS = 'src/features.test.ts';

async function changedFiles() {
  const commands = [
    ['diff', '--name-only', '--relative', 'HEAD'],
    ['ls-files', '--others', '--exclude-standard'],
  ];
  const lists = await Promise.all(commands.map((args) => run('git', args, { collect: true })));
  const files = lists.flatMap(({ output }) => output.split('\n').filter(Boolean));
  const testsOfNames = TESTS_OF_NAMES.flatMap((folder) =>
    readdirSync(join(root, folder)).flatMap((name) => (/\.test\.tsx?$/.test(name) ? join(folder, name) : [])),
  );
  return files.some((file) => SHARED_NAMES.test(file))
    ? [...files.filter((file) => !SHARED_NAMES.test(file)), ...testsOfNames, TEST_OF_SCREENS]
    : files;
}

const unitTests = (onlyThese) =>
  tests(
    'unit tests',
    'vitest',
    (file) => [
      ...(onlyThese ? ['related', '--run', ...onlyThese] : ['run']),
      '--reporter=default',
      '--reporter=json',
      `--outputFile=${file}`,
      '--passWithNoTests',
    ],
    (result) => ({ passed: result.numPassedTests, failed: result.numFailedTests }),
  );

/** Tests that passed only on their second try */
const titlesOfBrittle = ({ suites = [], specs = [], file }) => [
  ...specs.flatMap(({ title, tests }) =>
    tests.some(({ status }) => status === 'flaky') ? `${file}: ${title}` : [],
  ),
  ...suites.flatMap(titlesOfBrittle),
];

async function browserTests(unitsDone) {
  const isBuilt = await check('browser build', 'vite', ['build']);
  if (!isBuilt) return;
  const browser = await ensureBrowser();
  if (!browser) {
    report(
      'browser tests',
      { passed: 0, failed: 1, output: 'Install Chromium or Chrome, or name one in the variable CHROMIUM.' },
      Date.now(),
    );
    return;
  }
  // Wait for the unit tests: at the same time, both would run into their time limits on a small machine.
  await unitsDone;
  let brittle = [];
  await tests(
    'browser tests',
    'playwright',
    () => ['test', '--retries=1', '--reporter=line,json'],
    ({ stats, suites }) => {
      brittle = suites.flatMap(titlesOfBrittle);
      return { passed: stats.expected + stats.flaky, failed: stats.unexpected };
    },
    { env: { CHROMIUM: browser, PLAYWRIGHT_JSON_OUTPUT_NAME: join(cache, 'browser-tests.json') } },
  );
  for (const title of brittle) console.log(`  only at the second try: ${title}`);
}

// Before everything else: without the browser that somebody has named, the rest would be wasted time.
if (!isQuick) findBrowser();
await install();
const unitsDone = unitTests(isQuick && (await knowsChanges()) ? await changedFiles() : null);
await Promise.all([
  check('types', 'tsc', ['--noEmit']),
  check('lint', 'biome', ['check', '--error-on-warnings', '.']),
  unitsDone,
  ...(isQuick ? [] : [browserTests(unitsDone)]),
]);

writeFileSync(join(cache, 'test-totals.json'), JSON.stringify(totals));
console.log(`Done in ${((Date.now() - started) / 1000).toFixed(0)} s`);
console.log(`${totals.passed} passed, ${totals.failed} failed`);
process.exit(totals.failed > 0 ? 1 : 0);
