import type { GestureResponderEvent } from 'react-native';
import { expect, it } from 'vitest';
import { isStrayTap } from './doubleTaps';
import { frontPage } from './frontScreen';

/** A control on the screen. One that is gone has neither place nor size. */
function control(name: string) {
  const frame = { x: 100, y: 200, width: 44 };
  return {
    name,
    currentTarget: { textContent: '', getBoundingClientRect: () => ({ ...frame }) },
    move: (y: number) => Object.assign(frame, { y }),
    remove: () => Object.assign(frame, { x: 0, y: 0, width: 0 }),
  };
}
type Control = ReturnType<typeof control>;

let start = 0;
/** Taps `after` milliseconds since the first tap. Returns whether the tap counts. */
const tap = ({ name, currentTarget }: Control, after: number, details: object = {}) => {
  const nativeEvent = { pageX: 120, pageY: 220, timestamp: start + after, ...details };
  return !isStrayTap({ nativeEvent, currentTarget } as unknown as GestureResponderEvent, name);
};

const openPage = () => frontPage.set(`page ${start}`);

it.each<[string, string, string, (first: Control) => void, object, boolean]>([
  ['the next row, which has moved up', 'Accept Ann', 'Accept Bob', (first) => first.remove(), {}, false],
  ['what a moved control has made room for', 'Move up', 'Delete', (first) => first.move(260), {}, false],
  ['the same button of another page', 'Back', 'Back', openPage, {}, false],
  ['the same button of the next card', 'Next', 'Next', (first) => first.move(-600), {}, true],
  ['what has appeared over the control', 'Show controls', 'Pause', () => {}, {}, true],
  ['another place', 'Accept Ann', 'Menu', (first) => first.remove(), { pageX: 150 }, true],
  ['the next row by a key', 'Accept Ann', 'Accept Bob', (first) => first.remove(), { detail: 0 }, true],
  [
    'the next row by a screen reader',
    'Accept Ann',
    'Accept Bob',
    (first) => first.remove(),
    { pageX: undefined, pageY: undefined },
    true,
  ],
])('a quick second tap on %s', (_, firstName, secondName, change, details, counts) => {
  start += 10_000;
  const first = control(firstName);
  expect(tap(first, 0)).toBe(true);
  change(first);
  expect(tap(control(secondName), 300, details)).toBe(counts);
});

it('a tap that doesn’t count holds back no later one', () => {
  start += 10_000;
  const first = control('Accept Ann');
  tap(first, 0);
  first.remove();
  const next = control('Accept Bob');
  expect([tap(next, 300), tap(next, 500)]).toEqual([false, true]);
});
