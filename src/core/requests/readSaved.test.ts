import { expect, it } from 'vitest';
import { readSaved } from './readSaved';

const read = (reply: unknown) => readSaved<{ postId: number }>(reply, 'postId');

it('reads a saved record, or its id alone', () => {
  expect(read({ postId: 5, text: 'Hello' })).toEqual({ postId: 5, text: 'Hello' });
  expect([read(5), read('5')]).toEqual([{ postId: 5 }, { postId: 5 }]);
});

it.each([{ status: false }, false, true, {}, { postId: 0 }, 'No', []])('takes %j for a refusal', (reply) => {
  expect(() => read(reply)).toThrow(expect.objectContaining({ responseText: JSON.stringify(reply) }));
});
