import { expect, it, vi } from 'vitest';
import { unlessDone } from './unlessDone';

it.each([
  ['a refusal of what was done before', 400, async () => true, 'done', 1],
  ['a refusal of what was not', 400, async () => false, 'failed', 1],
  ['a refusal while the state cannot be read', 400, () => Promise.reject(), 'failed', 1],
  ['no answer at all', 0, async () => true, 'failed', 0],
])('%s', async (_, status, look, expected, times) => {
  const isDone = vi.fn(look);
  const result = await unlessDone(Promise.reject({ status }), isDone).then(
    () => 'done',
    (failure) => (failure.status === status ? 'failed' : 'lost'),
  );
  expect([result, isDone.mock.calls.length]).toEqual([expected, times]);
});
