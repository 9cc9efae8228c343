import { expect, it, vi } from 'vitest';
import { temporaryId } from './temporaryId';

it('gives no number twice, though a millisecond passes in between or the clock is set back', () => {
  const clock = vi.spyOn(Date, 'now');
  const ids = [1000, 1000, 1000, 1001, 1002, 900].map((now) => {
    clock.mockReturnValue(now);
    return temporaryId();
  });
  clock.mockRestore();
  expect(new Set(ids).size).toBe(ids.length);
});
