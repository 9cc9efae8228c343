import { fireEvent } from '@testing-library/react';
import { expect, it } from 'vitest';
import { ignoreDoubleClicks } from './doubleClicks';

it.each([
  ['what lay beneath a box that it has closed', 'Apply', 'Chat', 2, 'mouse', []],
  ['the same button of the next page', 'Next', 'Next', 2, 'mouse', ['Next']],
  ['something else later on', 'Apply', 'Chat', 1, 'mouse', ['Chat']],
  ['something else by a finger', 'Apply', 'Chat', 2, 'touch', ['Chat']],
])('a second click on %s', (_, first, second, count, pointerType, pressed) => {
  ignoreDoubleClicks();
  document.body.innerHTML = `<button>${second}</button><button>${first}</button>`;
  const [beneath, front] = document.querySelectorAll('button');
  const heard: string[] = [];
  beneath.addEventListener('click', () => heard.push(second));
  const press = (button: Element, detail: number) => {
    fireEvent.pointerDown(button, { pointerType });
    fireEvent.mouseDown(button, { detail });
    fireEvent.click(button, { detail });
  };
  press(front, 1);
  front.remove();
  press(beneath, count);
  expect(heard).toEqual(pressed);
});
