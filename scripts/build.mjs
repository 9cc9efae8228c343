// npm run build: makes the browser build that others use.
import { buildForBrowser, install, run } from './project.mjs';

const OUTPUT = 'dist/site';

await install();
const { KORVAL_IS_DEV_MODE = 'false', KORVAL_ALLOW_RUN_SETTINGS = 'false' } = process.env;
const env = { KORVAL_IS_DEV_MODE, KORVAL_ALLOW_RUN_SETTINGS };
// --bypass-lock: tests may build at the same time, into another folder.
await buildForBrowser(OUTPUT, env, '--bypass-lock');
console.log(
  `The app for browsers is in ${OUTPUT}. Answer every address that isn’t a file with its index.html.`,
);
await run('node', ['--no-warnings', 'scripts/checkSettings.mjs'], { env });
