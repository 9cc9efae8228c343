import { act, fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { DraggableView } from './DraggableView';

it('a drag does not press the content, and the view comes back into sight when the window turns', () => {
  const press = vi.fn();
  render(
    <DraggableView>
      <Text onPress={press}>session</Text>
    </DraggableView>,
  );
  const session = screen.getByText('session');
  const mouse = (type: string, x = 0, y = 0) => {
    const event = new MouseEvent(type, { bubbles: true, cancelable: true, buttons: 1, detail: 1 });
    Object.defineProperties(event, { pageX: { value: x }, pageY: { value: y } });
    fireEvent(session, event);
  };
  const place = () => session.parentElement?.style.transform;
  const first = place();
  mouse('mousedown');
  for (const x of [-20, -40, -200]) mouse('mousemove', x);
  mouse('mouseup', -200);
  mouse('click', -200);
  expect(place()).not.toBe(first);
  expect(press).not.toHaveBeenCalled();

  const resize = (side: 'clientWidth' | 'clientHeight', length: number) => {
    vi.spyOn(document.documentElement, side, 'get').mockReturnValue(length);
    act(() => void window.dispatchEvent(new Event('resize')));
  };
  resize('clientWidth', 844);
  expect(place()).toBe(first);
  mouse('mousedown');
  mouse('mouseup');
  mouse('click');
  expect(press).toHaveBeenCalledOnce();

  mouse('mousedown');
  for (const y of [-20, -40, -400]) mouse('mousemove', 0, y);
  mouse('mouseup', 0, -400);
  const dragged = place();
  resize('clientHeight', 700);
  expect(place()).toBe(dragged);
  resize('clientHeight', 420);
  expect(place()).toBe(first);
});
