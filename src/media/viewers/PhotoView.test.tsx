import { act, render } from '@testing-library/react';
import { StyleSheet } from 'react-native';
import { expect, it, vi } from 'vitest';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { ColorHelper } from '../../core/theme/ColorHelper';
import type { CachedImageProps } from '../../ui/pictures/CachedImage';
import { PhotoView } from './PhotoView';

const picture = vi.hoisted(() => ({ props: {} as CachedImageProps }));
vi.mock('../../ui/pictures/CachedImage', () => ({
  CachedImage: (props: CachedImageProps) => {
    picture.props = props;
    return null;
  },
}));

const SCREEN = 2;
const MAX_COUNT = 26;

/** How many million pixels a phone's picture view draws of a photo. */
function drawn(photo: number, version: number) {
  const { allowDownscaling = true, resizeMode } = picture.props;
  if (!allowDownscaling) return photo;
  if (resizeMode !== 'stretch') return SCREEN;
  return version < 29 ? photo : Math.min(photo, MAX_COUNT);
}

it.each([
  { phone: 'Android 14', version: 34, photo: 50, expected: MAX_COUNT },
  { phone: 'Android 14', version: 34, photo: 12, expected: 12 },
  { phone: 'Android 9', version: 28, photo: 50, expected: SCREEN },
  { phone: 'iOS', version: 18, photo: 50, expected: 50 },
])('$phone draws $expected of $photo million pixels', ({ phone, version, photo, expected }) => {
  vi.spyOn(PlatformHelper, 'isAndroidApp').mockReturnValue(phone !== 'iOS');
  vi.spyOn(PlatformHelper, 'version', 'get').mockReturnValue(version);
  render(<PhotoView uri="https://a.test/photo.jpg" />);
  expect(drawn(photo, version)).toBe(expected);

  const source = { url: '', width: 40, height: 30, mediaType: null };
  act(() => picture.props.onLoad?.({ cacheType: 'none', source }));
  expect(drawn(photo, version)).toBe(expected);
  expect(StyleSheet.flatten(picture.props.style)?.opacity ?? 1).toBe(1);
});

it('puts white behind a drawing, but not while it fades in', () => {
  vi.useFakeTimers();
  const { container } = render(<PhotoView uri="https://a.test/drawing.png" />);
  const isOnWhite = () =>
    [...container.querySelectorAll('div')].some((view) => {
      const { backgroundColor } = getComputedStyle(view);
      return (
        ColorHelper.valid(backgroundColor) && ColorHelper(backgroundColor).css() === 'rgb(255, 255, 255)'
      );
    });
  const source = { url: '', width: 40, height: 30, mediaType: null };
  act(() => picture.props.onLoad?.({ cacheType: 'none', source }));
  expect(isOnWhite()).toBe(false);
  act(() => void vi.advanceTimersByTime(1000));
  expect(isOnWhite()).toBe(true);
  vi.useRealTimers();
});
