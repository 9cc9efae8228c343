import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { observable } from './observable';

it('useOnly re-renders a component only when the given field changes', () => {
  const film = observable({ time: 0, isEnded: false });
  let drawings = 0;
  const { result } = renderHook(() => {
    drawings++;
    return film.useOnly('isEnded').isEnded;
  });
  act(() => film.set({ time: 1, isEnded: false }));
  expect(drawings).toBe(1);
  act(() => film.set({ time: 2, isEnded: true }));
  expect([drawings, result.current]).toEqual([2, true]);
});
