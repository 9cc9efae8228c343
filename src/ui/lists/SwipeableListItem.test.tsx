import { fireEvent, render, screen } from '@testing-library/react';
import { View } from 'react-native';
import { expect, it, vi } from 'vitest';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { SwipeableListItem } from './SwipeableListItem';

let time = 1;
function mouse(type: string, [pageX, pageY]: [number, number]) {
  const event = new MouseEvent(type, { bubbles: true, button: 0, buttons: type === 'mouseup' ? 0 : 1 });
  Object.defineProperties(event, {
    pageX: { value: 200 + pageX },
    pageY: { value: 200 + pageY },
    timeStamp: { value: time++ },
  });
  fireEvent(screen.getByTestId('row'), event);
}

function drag(stops: [x: number, y: number][]) {
  mouse('mousedown', [0, 0]);
  for (const stop of stops) mouse('mousemove', stop);
  mouse('mouseup', stops.at(-1)!);
}

it.each<[string, [number, number][], boolean, string]>([
  [
    'far to the left',
    [
      [-10, 0],
      [-40, 0],
    ],
    false,
    'open',
  ],
  [
    'a little to the left',
    [
      [-5, 0],
      [-10, 0],
    ],
    false,
    'close',
  ],
  [
    'there and back again',
    [
      [-40, 0],
      [3, 0],
    ],
    false,
    'close',
  ],
  [
    'to the side without an action',
    [
      [10, 0],
      [40, 0],
    ],
    false,
    'close',
  ],
  [
    'mostly down, as the list scrolls',
    [
      [-10, 30],
      [-40, 90],
    ],
    false,
    '',
  ],
  [
    'far to the right in a right-to-left layout',
    [
      [10, 0],
      [40, 0],
    ],
    true,
    'open',
  ],
])('a drag %s', (_, stops, isRTL, answer) => {
  vi.spyOn(LocalesHelper, 'isRTL').mockReturnValue(isRTL);
  const calls: string[] = [];
  render(
    <SwipeableListItem
      item={<View testID="row" />}
      right={<View style={{ width: 60 }} />}
      onOpen={() => calls.push('open')}
      onClose={() => calls.push('close')}
    />,
  );
  drag(stops);
  expect(calls.join()).toBe(answer);
});
