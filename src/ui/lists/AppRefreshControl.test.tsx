import { act, fireEvent, render, screen } from '@testing-library/react';
import { ScrollView, Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { AppRefreshControl } from './AppRefreshControl';

it.each([
  ['far enough', 100, 0, 1],
  ['not far enough', 40, 0, 0],
  ['while scrolled down', 100, 50, 0],
])('refreshes a list that is pulled %s', (_, distance, scrollTop, times) => {
  const onRefresh = vi.fn();
  const onPress = vi.fn();
  render(
    <ScrollView testID="list" refreshControl={<AppRefreshControl refreshing={false} onRefresh={onRefresh} />}>
      <Text onPress={onPress}>Row</Text>
    </ScrollView>,
  );
  screen.getByTestId('list').scrollTop = scrollTop;
  const row = screen.getByText('Row');
  const isPulled = scrollTop === 0;
  act(() => {
    fireEvent.mouseDown(row, { clientY: 10, buttons: 1 });
    fireEvent.mouseMove(row, { clientY: 10 + distance, buttons: 1 });
  });
  expect(screen.queryAllByTestId('refresh-indicator')).toHaveLength(isPulled ? 1 : 0);
  act(() => {
    fireEvent.mouseUp(row);
    fireEvent.click(row);
  });
  expect(onRefresh).toHaveBeenCalledTimes(times);
  expect(onPress).toHaveBeenCalledTimes(isPulled ? 0 : 1);
});
