import { act, fireEvent, render, screen } from '@testing-library/react';
import { Pressable, ScrollView, Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { AppRefreshControl } from './AppRefreshControl';

it.each([
  { pull: 'far enough', distance: 100, isPulled: true, times: 1 },
  { pull: 'with a finger', distance: 100, hasFinger: true, isPulled: true, times: 1 },
  { pull: 'not far enough', distance: 40, isPulled: true, times: 0 },
  { pull: 'while scrolled down', distance: 100, scrollTop: 50, isPulled: false, times: 0 },
  { pull: 'on the way aside', distance: 100, aside: 20, isPulled: false, times: 0 },
  { pull: 'by a text, which marks it', distance: 100, by: 'text', isPulled: false, times: 0 },
])('a list that is pulled $pull refreshes $times times', ({ distance, isPulled, times, ...given }) => {
  const { scrollTop = 0, aside = 0, by = 'row', hasFinger = false } = given;
  const onRefresh = vi.fn();
  const onPress = vi.fn();
  render(
    <ScrollView testID="list" refreshControl={<AppRefreshControl refreshing={false} onRefresh={onRefresh} />}>
      <Pressable onPress={onPress} testID="row">
        <Text testID="text">Row</Text>
      </Pressable>
    </ScrollView>,
  );
  screen.getByTestId('list').scrollTop = scrollTop;
  const pulled = screen.getByTestId(by);
  const { touchStart, touchMove, touchEnd, mouseDown, mouseMove, mouseUp } = fireEvent;
  const [press, move, release] = hasFinger
    ? [touchStart, touchMove, touchEnd]
    : [mouseDown, mouseMove, mouseUp];
  const at = (clientX: number, clientY: number) => {
    const touches = [{ clientX, clientY, target: pulled }];
    return hasFinger ? { touches, changedTouches: touches } : { clientX, clientY, buttons: 1 };
  };
  act(() => {
    press(pulled, at(50, 10));
    move(pulled, at(50 + aside, 20));
    move(pulled, at(50 + aside, 10 + distance));
  });
  expect(screen.queryAllByTestId('refresh-indicator')).toHaveLength(isPulled ? 1 : 0);
  act(() => {
    release(pulled, at(50 + aside, 10 + distance));
    fireEvent.click(pulled);
  });
  expect(onRefresh).toHaveBeenCalledTimes(times);
  expect(onPress).toHaveBeenCalledTimes(isPulled ? 0 : 1);
});
