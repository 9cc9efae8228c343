import { createEvent, fireEvent, render, screen } from '@testing-library/react';
import { type ComponentRef, useRef } from 'react';
import { View } from 'react-native';
import { expect, it, vi } from 'vitest';
import { useTouchAction } from './useTouchAction';

function Picture({ touchAction }: { touchAction: 'pan-up' | 'pan-down' | 'pan-y' }) {
  const area = useRef<ComponentRef<typeof View>>(null);
  useTouchAction(area, touchAction);
  return <View ref={area} testID="picture" />;
}

/** Whether the browser may scroll with fingers that move this far. */
function mayScroll(x: number, y: number, fingers = 1) {
  const picture = screen.getByTestId('picture');
  const touches = (clientX: number, clientY: number) => ({
    touches: Array.from({ length: fingers }, () => ({ clientX, clientY })),
    bubbles: false,
  });
  fireEvent.touchStart(picture, touches(100, 100));
  const move = createEvent.touchMove(picture, touches(100 + x, 100 + y));
  fireEvent(picture, move);
  return !move.defaultPrevented;
}

it.each([
  ['pan-up', { up: false, down: true, aside: false, two: false }],
  ['pan-down', { up: true, down: false, aside: false, two: false }],
  ['pan-y', { up: true, down: true, aside: true, two: true }],
] as const)('does what %s says where the browser doesn’t know one-way scrolling', (touchAction, expected) => {
  vi.stubGlobal('CSS', { supports: () => false });
  render(<Picture touchAction={touchAction} />);
  expect(screen.getByTestId('picture').style.touchAction).toBe('pan-y');
  expect({
    up: mayScroll(0, -10),
    down: mayScroll(0, 10),
    aside: mayScroll(10, 5) || mayScroll(10, -5),
    two: mayScroll(0, 10, 2) || mayScroll(0, -10, 2),
  }).toEqual(expected);
});
