// Draws the pictures for phones from the originals beside them: npm run images
import { readdirSync, readFileSync } from 'node:fs';
import { join, parse } from 'node:path';
import { ensureBrowser, install } from './project.mjs';

await install();
const { chromium } = await import('@playwright/test');

/** Without see-through parts, and full of gradients: small only as photographs. */
const photographs = [
  'audioBackground',
  'creatorEconomy',
  'LoginBackground',
  'LoginSplashAnimated',
  'placeholderImage',
  'proficiencyBackground',
  'roleScore',
  'roleTileBg',
  'skillAssessmentBg',
];

const browser = await chromium.launch({ executablePath: await ensureBrowser() });
const files = ['assets', 'assets/images'].flatMap((folder) =>
  readdirSync(folder).map((name) => join(folder, name)),
);
for (const file of files.filter((name) => name.endsWith('.svg'))) {
  const { dir, name } = parse(file);
  const drawing = readFileSync(file, 'utf8');
  const [width, height] = ['width', 'height'].map((side) => Number(drawing.match(` ${side}="([\\d.]+)"`)[1]));
  // Large pictures stay sharp enough at twice their size.
  const scale = dir === 'assets' ? 1 : width > 120 ? 2 : 3;
  const page = await browser.newPage({ viewport: { width, height }, deviceScaleFactor: scale });
  await page.setContent(`<body style="margin: 0">${drawing.replace('<svg', '<svg style="display: block"')}`);
  const path = `${dir}/${name}${scale > 1 ? `@${scale}x` : ''}`;
  if (photographs.includes(name)) {
    await page.screenshot({ path: `${path}.jpg`, type: 'jpeg', quality: 86 });
  } else {
    await page.screenshot({ path: `${path}.png`, omitBackground: true });
  }
  await page.close();
}
await browser.close();
