import { render } from '@testing-library/react';
import type { ImageProps } from 'expo-image';
import { useEffect } from 'react';
import { type ImageStyle, Platform, StyleSheet } from 'react-native';
import { expect, it, vi } from 'vitest';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { HtmlPicture } from '../html/HtmlPicture';
import { CachedImage, type PictureSource } from './CachedImage';

/** Android's view, 1080 pixels wide: it reloads at each new height, and reports the scaled size. */
const view = vi.hoisted(() => ({
  loads: 0,
  ratio: 0,
  sizes: {} as Record<string, [number, number]>,
  source: undefined as unknown,
}));
vi.mock('expo-image', () => ({
  Image: ({ source, style, onLoad }: ImageProps) => {
    view.source = source;
    const url = (source as { uri?: string } | null)?.uri ?? '';
    view.ratio = Number((StyleSheet.flatten(style) as ImageStyle).aspectRatio);
    const height = Math.round(1080 / view.ratio);
    // biome-ignore lint/correctness/useExhaustiveDependencies: `onLoad` is a new function each time
    useEffect(() => {
      view.loads += 1;
      if (view.loads > 30) return;
      const [fullWidth, fullHeight] = view.sizes[url] ?? [1, 1];
      const scale = Math.min(1, 1080 / fullWidth, height / fullHeight);
      const size = { width: Math.round(fullWidth * scale), height: Math.round(fullHeight * scale) };
      onLoad?.({ cacheType: 'disk', source: { url, ...size, mediaType: null } });
    }, [url, height]);
    return null;
  },
}));
vi.mock('./CachedImage', () => import('./CachedImage.tsx'));

it('a picture finds its proportions on Android without loading again and again', () => {
  vi.spyOn(PlatformHelper, 'isAndroidApp').mockReturnValue(true);
  view.sizes = { 'large.jpg': [4000, 2205], 'small.jpg': [300, 600], 'endless.png': [3, 3000] };
  const draw = (src: string) => <HtmlPicture picture={{ src, alt: '' }} onLinkPress={() => {}} />;
  const { rerender } = render(draw('large.jpg'));
  expect(view.loads).toBeLessThan(5);
  expect(view.ratio).toBeCloseTo(4000 / 2205, 2);

  rerender(draw('small.jpg'));
  expect(view.ratio).toBeCloseTo(1 / 2, 2);

  // In its own proportions, nobody could scroll past this picture.
  rerender(draw('endless.png'));
  expect(view.ratio).toBe(1 / 10);
});

it.each(['blurhash:/', 'THUMBHASH:/'])('hands on no picture that ends the app on iPhones: %s', (uri) => {
  for (const source of [uri, { uri }]) {
    render(<CachedImage source={source} />);
    expect(view.source).toBeNull();
  }
});

it('gives iPhones the address of a picture in a form that they don’t encode again', () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
  const handedOn = (source: PictureSource) => {
    render(<CachedImage source={source} />);
    return view.source;
  };
  const uri = 'https://x.test/a%20b/[1].png';
  expect(handedOn(uri)).toBe('https://x.test/a%20b/%5B1%5D.png');
  expect(handedOn({ uri, width: 9 })).toEqual({ uri: 'https://x.test/a%20b/%5B1%5D.png', width: 9 });
  // The first picture of a video has no address, and can't be copied.
  const others = [{ nativeRefType: 'image' }, { uri: 'https://x.test/a%20b/1.png' }, null] as PictureSource[];
  expect(others.map(handedOn)).toEqual(others);
});
