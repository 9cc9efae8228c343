import { expect, it } from 'vitest';
// @ts-expect-error: the package itself, which the name alone no longer leads to
import original from '../../node_modules/color/index.js';
import standIn from './color';

const ways: Record<string, (color: any, value: string) => string> = {
  'made lighter to see through': (color, value) => color(value).alpha(0.68).rgb().string(),
  faded: (color, value) => color(value).fade(0.85).rgb().string(),
  darkened: (color, value) => color(value).darken(0.71).rgb().string(),
  mixed: (color, value) => color(value).alpha(1).mix(color('rgb(255, 240, 10)'), 0.5).rgb().string(),
  'as a hexadecimal number': (color, value) => String(Number.parseInt(color(value).hex().slice(1), 16)),
  'judged as a ground': (color, value) => (color(value).isDark() && !color(value).isLight() ? '1' : '0'),
};

/** Red, green and blue from 0 to 255, and the opacity in per cent. */
const partsOf = (text: string) =>
  text.match(/[\d.]+/g)!.map((part, index) => (index === 3 ? Number(part) * 100 : Number(part)));

it.each(Object.entries(ways))('gives the same shade as the package: %s', (_, way) => {
  for (const value of ['rgb(28, 28, 30)', '#0B5E6B', 'white', 'transparent', 'rgba(200, 40, 90, 0.5)']) {
    const [ours, theirs] = [standIn, original].map((color) => partsOf(way(color, value)));
    expect(ours, value).toHaveLength(theirs.length);
    // The stand-in and the package may round differently, by one step.
    for (const [index, part] of theirs.entries()) expect(Math.abs(ours[index] - part)).toBeLessThanOrEqual(1);
  }
});
