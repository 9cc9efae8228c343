import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { afterEach, beforeEach, expect, it, type MockInstance, vi } from 'vitest';
import { deviceInfo } from '../../platform/device';
import { useCardScroller } from './useCardScroller';
import { VerticalCarousel, type VerticalCarouselProps } from './VerticalCarousel';

const { isBrowser } = deviceInfo;
let scroll: MockInstance<(to: ScrollToOptions) => void>;
const slides = () =>
  scroll.mock.calls.filter(([{ behavior }]) => behavior === 'smooth').map(([{ top }]) => top);

beforeEach(() => {
  scroll = vi.spyOn(HTMLElement.prototype, 'scroll') as never;
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
});
afterEach(() => {
  vi.useRealTimers();
  Object.assign(deviceInfo, { isBrowser });
});

const carousel = (props: VerticalCarouselProps, card?: ReactNode) => (
  <VerticalCarousel carouselHeight={810} {...props}>
    {card ?? <View />}
    <View />
    <View />
  </VerticalCarousel>
);

it.each([
  ['a browser', true],
  ['a phone', false],
])('a card that locks while it is being swiped goes to its place on %s', (_, isInBrowser) => {
  Object.assign(deviceInfo, { isBrowser: isInBrowser });
  const { rerender } = render(carousel({ scrollEnabled: true }));
  scroll.mockClear();
  rerender(carousel({ scrollEnabled: false }));
  expect(slides()).toEqual([0]);
});

it('opens a locked card on a phone without showing the way there', () => {
  Object.assign(deviceInfo, { isBrowser: false });
  scroll.mockClear();
  render(carousel({ scrollEnabled: false, defaultIndex: 2 }));
  expect(scroll).toHaveBeenCalledWith(expect.objectContaining({ top: 1600 }));
  expect(slides()).toEqual([]);
});

let scroller: ReturnType<typeof useCardScroller>;
function LongCard() {
  scroller = useCardScroller();
  return null;
}

// On Android, dragging a scroll view in a card also moves the carousel, but only the scroll view is notified
// when the finger lets go.
it.each([
  ['stands nearer to its card', [300], [0]],
  ['stands nearer to the next one', [500], [800]],
  ['stands at a card', [801], []],
  ['is flung on', [300, 450], []],
])(
  'goes to the nearest card after a drag within one, if it has stopped between: it %s',
  (_, offsets, goal) => {
    render(carousel({}, <LongCard />));
    const list = screen.getByTestId('carousel-scroller');
    const moveTo = (scrollTop: number) => fireEvent.scroll(list, { target: { scrollTop } });
    scroll.mockClear();
    moveTo(offsets[0]);
    scroller.onScrollEndDrag?.({} as never);
    vi.advanceTimersByTime(20);
    moveTo(offsets.at(-1)!);
    vi.runAllTimers();
    expect(slides()).toEqual(goal);
  },
);

it('is not moved by a scroll view in a card while it is locked', () => {
  const { rerender } = render(carousel({}, <LongCard />));
  expect(scroller.nestedScrollEnabled).toBe(true);
  rerender(carousel({ scrollEnabled: false }, <LongCard />));
  expect(scroller.nestedScrollEnabled).toBe(false);
});

it('fills the cards near the current one, and shows a loader only beside them', async () => {
  render(
    <VerticalCarousel carouselHeight={810} loadMinimalSize={1} loadMinimalLoader={<Text>…</Text>}>
      {[...'abcdefg'].map((name) => (
        <Text key={name}>{name}</Text>
      ))}
    </VerticalCarousel>,
  );
  const list = screen.getByTestId('carousel-scroller');
  expect(list.textContent).toBe('ab…');
  await act(async () => void fireEvent.scroll(list, { target: { scrollTop: 3 * 800 } }));
  expect(list.textContent).toBe('…cde…');
});
