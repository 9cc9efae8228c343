import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { useEffect } from 'react';
import { Pressable, Text, View } from 'react-native';
import { expect, it, vi } from 'vitest';
import { InSwipedPage } from '../lists/RowScroll';
import { SwipePager, type SwipePagerProps } from './SwipePager';

const mounted = new Set<number>();

function Page({ number }: { number: number }) {
  useEffect(() => {
    mounted.add(number);
    return () => void mounted.delete(number);
  }, [number]);
  return <Text>{`page ${number}`}</Text>;
}

const show = (count: number, props: SwipePagerProps) =>
  render(
    <SwipePager {...props}>
      {Array.from({ length: count }, (_, number) => (
        <Page key={number} number={number} />
      ))}
    </SwipePager>,
  );

it('mounts only the current page and its neighbours', async () => {
  const onIndexChanged = vi.fn();
  show(10, { index: 5, loadMinimal: true, loadMinimalSize: 1, showsButtons: true, onIndexChanged });
  expect([...mounted].sort()).toEqual([4, 5, 6]);
  fireEvent.click(screen.getByRole('button', { name: 'Next' }));
  await waitFor(() => expect(onIndexChanged.mock.calls).toEqual([[6]]));
  await waitFor(() => expect([...mounted].sort()).toEqual([5, 6, 7]));
});

it.each([
  { key: 'ArrowUp', counter: '1 of 5' },
  { key: 'ArrowDown', counter: '2 of 5' },
])('$key on the first page of five leads to $counter', async ({ key, counter }) => {
  const renderPagination = vi.fn((index: number, total: number) => <Text>{`${index + 1} of ${total}`}</Text>);
  show(5, { horizontal: false, showsPagination: true, renderPagination });
  fireEvent.keyDown(screen.getByText('page 0'), { key });
  // Wait until the page has stopped moving.
  await act(() => new Promise((resolve) => setTimeout(resolve, 350)));
  expect(await screen.findByText(counter)).toBeTruthy();
});

it('leaves fingers that move up and down to the list around, and keeps drags from swiped tabs', () => {
  const turnTab = vi.fn();
  const tabs = (name: string) => (
    <View onMoveShouldSetResponderCapture={() => true} onResponderGrant={turnTab}>
      <InSwipedPage value>
        <SwipePager>
          <Text>{name}</Text>
          <Text>next</Text>
        </SwipePager>
      </InSwipedPage>
    </View>
  );
  const { rerender } = render(tabs('file'));
  rerender(tabs('film'));
  const film = screen.getByText('film');
  expect(film.closest<HTMLElement>('[tabindex="0"]')?.style.touchAction).toBe('pan-y');
  fireEvent.mouseDown(film, { clientX: 200, buttons: 1 });
  fireEvent.mouseMove(film, { clientX: 100, buttons: 1 });
  fireEvent.mouseUp(film);
  expect(turnTab).not.toHaveBeenCalled();
});

it('takes a trackpad’s swipe beyond the first page, with which a browser would go back', () => {
  show(3, { loop: false });
  expect(fireEvent.wheel(screen.getByText('page 0'), { deltaX: -50 })).toBe(false);
});

it('passes a tap on to the page, but not the click at the end of a mouse drag', () => {
  const onPress = vi.fn();
  render(
    <SwipePager>
      <Pressable onPress={onPress}>
        <Text>film</Text>
      </Pressable>
      <Text>next</Text>
    </SwipePager>,
  );
  const film = screen.getByText('film');
  const mouse = (name: string, pageX: number) => {
    const event = new MouseEvent(name, { bubbles: true, buttons: 1, detail: 1 });
    fireEvent(film, Object.defineProperty(event, 'pageX', { value: pageX }));
  };
  for (const end of [60, 195]) {
    mouse('mousedown', 200);
    mouse('mousemove', end);
    mouse('mouseup', end);
    mouse('click', end);
    expect(onPress).toHaveBeenCalledTimes(end === 60 ? 0 : 1);
  }
});

it('turns by itself with `autoplay`, and with `loop` goes from the last page to the first', async () => {
  const onIndexChanged = vi.fn();
  show(2, { loop: true, autoplay: true, autoplayTimeout: 0.01, onIndexChanged });
  await waitFor(() => expect(onIndexChanged.mock.calls.slice(0, 2)).toEqual([[1], [0]]));
});
