// npm run build: makes the browser build that others use.
import { readdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { buildForBrowser, install, root, run } from './project.mjs';

const OUTPUT = 'dist/site';
const MAPS = 'dist/maps';

await install();
const { KORVAL_IS_DEV_MODE = 'false', KORVAL_ALLOW_RUN_SETTINGS = 'false' } = process.env;
const env = { KORVAL_IS_DEV_MODE, KORVAL_ALLOW_RUN_SETTINGS };
rmSync(join(root, MAPS), { recursive: true, force: true });
// --bypass-lock: tests may build at the same time, into another folder.
await buildForBrowser(OUTPUT, env, '--bypass-lock', '--sourcemap', 'hidden');
if (readdirSync(join(root, OUTPUT), { recursive: true }).some((name) => name.endsWith('.map'))) {
  console.error(
    `${OUTPUT} contains source maps, and with them the whole source: browser/plugins.ts no longer moves them.`,
  );
  process.exit(1);
}
console.log(`The app for browsers is in ${OUTPUT}: docs/operating.md says how to serve it.`);
console.log(`Its source maps are in ${MAPS}: keep them to read the log, but not on a web server.`);
await run('node', ['--no-warnings', 'scripts/checkSettings.mjs'], { env });
