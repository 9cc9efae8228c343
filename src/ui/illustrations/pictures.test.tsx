import { render, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { type GlyphName, glyphNames } from '../../core/theme/glyphNames';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { type SvgAsset, SvgAssets } from '../../core/theme/SvgAssets';
import { loadIcons } from '../icons/loadIcons';
import { AnimationFiles } from '../pictures/AnimationFiles';
import { AppImage } from '../pictures/AppImage';
import { SVGView } from '../pictures/SVGView';
import { preload } from '../pictures/useLoaded';
import { Scene } from './Scene';

const drawnParts = (element: HTMLElement) => element.querySelectorAll('path, circle, rect, ellipse');

it.each(Object.values(SvgAssets))('draws the vector picture %s', async (name: SvgAsset) => {
  const { container } = render(<SVGView source={name} />);
  await waitFor(() => expect(drawnParts(container).length).toBeGreaterThan(0));
  const svg = container.querySelector('svg')!;
  for (const side of ['width', 'height']) expect(Number(svg.getAttribute(side)), side).toBeGreaterThan(0);
  expect(container.innerHTML).not.toMatch(/undefined|NaN/);
});

it.each(['Loader', 'OtpVerificationSuccessAnimation'] as const)(
  'gives each shade of %s its colours',
  async (name) => {
    const { container } = render(
      <Scene scene={AnimationFiles[name]} fallback={null} width={200} height={160} />,
    );
    await waitFor(() => expect(container.querySelector('path')).toBeTruthy());
    const shades = [...container.querySelectorAll('linearGradient')];
    expect(shades.length).toBeGreaterThan(1);
    expect(shades.map((shade) => shade.querySelectorAll('stop').length)).not.toContain(0);
  },
);

it('draws every glyph', async () => {
  await preload(loadIcons);
  for (const name of glyphNames) {
    const { container } = render(<AppImage fontIcon source={ImageAssets[name as GlyphName]} size={24} />);
    expect(container.querySelector('path')?.getAttribute('d'), name).toMatch(/^M[^a-z]*\d.*[a-zA-Z]/);
    expect(container.innerHTML, name).not.toMatch(/undefined|NaN/);
  }
});
