import { renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { deviceInfo } from '../../platform/device';
import { useReadingPlace } from './useReadingPlace';

beforeEach(() => {
  deviceInfo.isBrowser = false;
});
afterEach(() => {
  deviceInfo.isBrowser = true;
});

it('on phones, older messages stay in place while others write, and move for older pages only', () => {
  const { result, rerender } = renderHook(({ bottomKey }) => useReadingPlace(bottomKey, undefined), {
    initialProps: { bottomKey: undefined as string | undefined },
  });
  const scrollToOffset = vi.fn();
  result.current.ref.current = { scrollToOffset } as any;
  const grow = (height: number, bottomKey?: string) => {
    rerender({ bottomKey });
    result.current.onContentSizeChange(390, height);
  };
  const scroll = (y: number) => result.current.onScroll({ nativeEvent: { contentOffset: { y } } } as any);
  grow(1000);
  scroll(500);
  // An older page has the first message of somebody else.
  grow(2000, '1');
  scroll(0);
  grow(2100, '2');
  expect(scrollToOffset).not.toHaveBeenCalled();
  scroll(500);
  grow(3000, '2');
  expect(scrollToOffset).not.toHaveBeenCalled();
  // The next message comes before the list has reported its new position.
  grow(3060, '2 Ada');
  grow(3160, '3');
  expect(scrollToOffset.mock.calls.flat().map(({ offset }) => offset)).toEqual([560, 660]);
});

it.each([
  { where: 'phones', isBrowser: false, offset: 500, ownKey: '3', scrolls: [0] },
  { where: 'phones, as somebody else writes, too', isBrowser: false, offset: 500, ownKey: '2', scrolls: [0] },
  { where: 'browsers', isBrowser: true, offset: 500, ownKey: '3', scrolls: [0] },
  { where: 'browsers, at the bottom', isBrowser: true, offset: 20, ownKey: '0', scrolls: [0] },
  { where: 'browsers, further up', isBrowser: true, offset: 500, ownKey: '0', scrolls: [] },
  { where: 'phones in motion', isBrowser: false, offset: 500, ownKey: '0', scrolls: [] },
])('on $where, a new message (own: $ownKey) is shown, or older ones stay', (row) => {
  deviceInfo.isBrowser = row.isBrowser;
  const { result, rerender } = renderHook(
    ({ key, ownKey }) => useReadingPlace(key, { messageKey: key, ownKey }),
    {
      initialProps: { key: '1', ownKey: '0' },
    },
  );
  const scrollToOffset = vi.fn();
  const list = document.createElement('div');
  result.current.ref.current = { scrollToOffset, getScrollableNode: () => list } as any;
  result.current.onContentSizeChange(390, 1000);
  result.current.onScroll({ nativeEvent: { contentOffset: { y: row.offset } } } as any);
  result.current.onScrollBeginDrag();
  scrollToOffset.mockClear();
  rerender({ key: '3', ownKey: row.ownKey });
  result.current.onContentSizeChange(390, 1060);
  expect(scrollToOffset.mock.calls.flat().map(({ offset }) => offset)).toEqual(row.scrolls);
});
