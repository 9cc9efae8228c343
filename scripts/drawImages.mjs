// Draws the pictures for phones, and the icon in the browser's tab, from the originals beside them: npm run images
import { readdirSync, readFileSync } from 'node:fs';
import { join, parse } from 'node:path';
import { ensureBrowser, install } from './project.mjs';

await install();
const { chromium } = await import('@playwright/test');

/** Pictures with gradients and no transparent parts: as JPEG files they are much smaller. */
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

function readDrawing(file) {
  const drawing = readFileSync(file, 'utf8');
  const [tag = ''] = drawing.match(/<svg\b[^>]*>/) ?? [];
  const [width, height] = ['width', 'height'].map((side) =>
    Number(tag.match(`\\s${side}=["']([\\d.]+)(px)?["']`)?.[1]),
  );
  if (width > 0 && height > 0) return { file, drawing, width, height };
  console.error(
    `${file}: its <svg> needs a width and a height in pixels, the same as in the drawing before it.`,
  );
  process.exit(1);
}

const drawings = ['assets', 'assets/images'].flatMap((folder) =>
  readdirSync(folder)
    .filter((name) => name.endsWith('.svg'))
    .map((name) => readDrawing(join(folder, name))),
);
const browser = await chromium.launch({ executablePath: await ensureBrowser() });
for (const { file, drawing, width, height } of drawings) {
  const { dir, name } = parse(file);
  // Phones need pictures larger than they are shown. For large ones, twice the size is sharp enough.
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
