import { expect, it, vi } from 'vitest';
import { afterPress } from './afterPress';

it('waits for the end of a press, and for none otherwise', async () => {
  const run = vi.fn();
  afterPress(run);
  expect(run).toHaveBeenCalledTimes(1);
  document.body.dispatchEvent(new MouseEvent('mousedown', { bubbles: true }));
  afterPress(run);
  expect(run).toHaveBeenCalledTimes(1);
  document.body.dispatchEvent(new MouseEvent('mouseup', { bubbles: true }));
  await vi.waitFor(() => expect(run).toHaveBeenCalledTimes(2));
});
