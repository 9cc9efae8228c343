import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeAll, expect, it, vi } from 'vitest';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { layoutDirection } from '../../platform/layoutDirection';
import { AppTag } from '../AppTag';
import { loadIcons } from '../icons/loadIcons';
import { AppAnimatedImage } from './AppAnimatedImage';
import { AppImage, type AppImageProps } from './AppImage';
import { SVGView } from './SVGView';
import { preload } from './useLoaded';

beforeAll(() => preload(loadIcons));

const draw = (props: AppImageProps) => render(<AppImage {...props} />).container;
const address = { uri: 'https://example.test/picture.png' };

it.each<[string, AppImageProps, string | null]>([
  ['a glyph', { fontIcon: true, source: 'backSVG', size: 20 }, 'svg[width="20"]'],
  ['nothing for an unknown glyph', { fontIcon: true, source: 'nope' }, null],
  ['nothing for a picture in font mode', { fontIcon: true, source: ImageAssets.LoginLogo }, null],
  [
    'the vector picture when the glyph is missing',
    { fontIcon: true, source: 'nope', svgName: 'pugVIEW', size: 30 },
    'svg[width="30"]',
  ],
  [
    'only the spinner while it shows',
    { fontIcon: true, source: 'backSVG', showSpinner: true },
    '[role="progressbar"]',
  ],
  [
    'the set’s icon before the glyph',
    { vectorIcon: true, vectorIconType: 'FontAwesome', fontIcon: true, source: 'star' },
    'svg',
  ],
  [
    'nothing from an unknown set',
    { vectorIcon: true, vectorIconType: 'Other' as 'AntDesign', source: 'star' },
    null,
  ],
])('draws %s', async (_name, props, expected) => {
  const container = draw({ ...props, renderOnlyIcon: true });
  if (expected === null) expect(container.innerHTML).toBe('');
  else await waitFor(() => expect(container.querySelector(expected)).toBeTruthy());
  expect(container.querySelectorAll('svg').length).toBeLessThanOrEqual(1);
});

it('turns only glyphs with a direction, and only in right-to-left layouts', () => {
  const isTurned = (directionSense: boolean) =>
    draw({ fontIcon: true, source: 'backSVG', directionSense }).innerHTML.includes('rotate(180deg)');
  expect([isTurned(true), isTurned(false)]).toEqual([false, false]);
  vi.spyOn(layoutDirection, 'isRTL').mockReturnValue(true);
  expect([isTurned(true), isTurned(false)]).toEqual([true, false]);
});

it('is a named button only when it has something to do', () => {
  const onPress = vi.fn();
  draw({ fontIcon: true, source: 'cancelSVG' });
  expect(screen.queryByRole('button')).toBeNull();
  draw({ fontIcon: true, source: 'cancelSVG', onPress });
  fireEvent.click(screen.getByRole('button', { name: 'Close' }));
  expect(onPress).toHaveBeenCalledOnce();
});

it('hides the spinner when a picture fails', () => {
  const onLoadEnd = vi.fn();
  const container = draw({ source: address, onLoadEnd });
  expect(container.querySelector('[role="progressbar"]')).toBeTruthy();
  fireEvent.error(container.querySelector('img')!);
  expect(container.querySelector('[role="progressbar"]')).toBeNull();
  expect(onLoadEnd).toHaveBeenCalledOnce();
});

it.each<['load' | 'error', number, boolean]>([
  ['load', 100, false],
  ['load', 16_383, true],
  ['error', 0, true],
])('after the %s of a picture %i pixels wide, its thumbnail shows: %s', (event, size, isThumbnailShown) => {
  const { container } = render(<AppAnimatedImage uri={address.uri} />);
  const images = () => [...container.querySelectorAll('img')];
  expect(images()).toHaveLength(2);
  const picture = images().find(({ src }) => src === address.uri)!;
  Object.defineProperties(picture, { naturalWidth: { value: size }, naturalHeight: { value: size } });
  fireEvent[event](picture);
  expect(picture.style.opacity).toBe(isThumbnailShown ? '0' : '1');
  expect(images().some(({ src }) => src !== address.uri)).toBe(isThumbnailShown);
});

it('shows initials for a person without a picture', () => {
  render(<AppAnimatedImage showAltText altText="asha devi rao" />);
  expect(screen.getByText('AR')).toBeTruthy();
});

it('a tag shows its text and tail, and only its icon while it is loading', () => {
  const { rerender, container } = render(<AppTag text="Compulsory" tailContent="+3" />);
  expect(container.textContent).toBe('Compulsory\u200e+3');
  rerender(<AppTag text="Compulsory" showLoadingIcon customIcon={<svg />} />);
  expect(container.textContent).toBe('');
});

it('gives drawn icons their size, and scales only those with a view box', () => {
  const svg = (element: React.ReactElement) => render(element).container.querySelector('svg')!;
  const size = (element: SVGSVGElement) => [element.getAttribute('width'), element.getAttribute('height')];
  expect(size(svg(<SVGView source="scoreCardCircleBorderDark" />))).toEqual(['166', '166']);
  const fixed = svg(<SVGView source="warning" width={100} height={100} />);
  expect([...size(fixed), fixed.getAttribute('viewBox')]).toEqual(['100', '100', null]);
  expect(svg(<SVGView source="skillsStartSvg" width={84} height={96} />).getAttribute('viewBox')).toBe(
    '0 0 115 120',
  );
});
