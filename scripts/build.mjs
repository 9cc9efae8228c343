// npm run build: the browser build for others' use.
import { buildForBrowser, install, run } from './project.mjs';

const OUTPUT = 'dist/site';

await install();
const { KORVAL_IS_DEV_MODE = 'false', KORVAL_ALLOW_RUN_SETTINGS = 'false' } = process.env;
const env = { KORVAL_IS_DEV_MODE, KORVAL_ALLOW_RUN_SETTINGS };
// Its folder is its own: tests may build theirs meanwhile.
await buildForBrowser(OUTPUT, env, '--bypass-lock');
console.log(
  `The app for browsers is in ${OUTPUT}. Answer every address that is no file with its index.html.`,
);
await run('node', ['--no-warnings', 'scripts/checkSettings.mjs'], { env });
