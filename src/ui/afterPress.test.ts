import { expect, it, vi } from 'vitest';
import { afterPress } from './afterPress';

it('runs once the mouse button is released, or at once when none is pressed', async () => {
  const run = vi.fn();
  afterPress(run);
  expect(run).toHaveBeenCalledTimes(1);
  document.body.dispatchEvent(new MouseEvent('mousedown', { bubbles: true }));
  afterPress(run);
  expect(run).toHaveBeenCalledTimes(1);
  document.body.dispatchEvent(new MouseEvent('mouseup', { bubbles: true }));
  await vi.waitFor(() => expect(run).toHaveBeenCalledTimes(2));
});
