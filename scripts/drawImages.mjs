// Draws the pictures for phones from the originals beside them: node scripts/drawImages.mjs
import { globSync, readFileSync } from 'node:fs';
import { parse } from 'node:path';
import { chromium } from '@playwright/test';
import { ensureBrowser } from './project.mjs';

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
for (const file of globSync('assets/{,images/}*.svg')) {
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
