import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const browserNames = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
const macBrowsers = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
];

/**
 * The browser that the variable CHROMIUM names, otherwise one that is installed. Ends the command if CHROMIUM
 * names one that isn't there.
 */
export function findBrowser() {
  const { CHROMIUM } = process.env;
  if (CHROMIUM && !existsSync(CHROMIUM)) {
    console.error(`The variable CHROMIUM names a browser that isn't there: ${CHROMIUM}`);
    process.exit(1);
  }
  if (CHROMIUM) return CHROMIUM;
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    for (const name of browserNames) if (existsSync(join(folder, name))) return join(folder, name);
  }
  return macBrowsers.find((path) => existsSync(path));
}
