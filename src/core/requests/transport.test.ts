import { afterEach, expect, it, vi } from 'vitest';
import { send } from './transport';

afterEach(() => void vi.unstubAllGlobals());

/** The engine of phones calls every failure the same. */
const phoneFetch = (_url: string, { signal }: RequestInit) =>
  new Promise((_, reject) => {
    const fail = () => reject(new Error('fetch failed'));
    if (signal?.aborted) fail();
    signal?.addEventListener('abort', fail);
    setTimeout(fail, 50);
  });

it.each([
  ['a lost connection', undefined, 'TypeError'],
  ['a server that stays silent', 5, 'AbortError'],
])('names %s as browsers do', async (_, timeout, name) => {
  vi.stubGlobal('fetch', phoneFetch);
  await expect(send({ url: 'https://x.test/', timeout })).rejects.toMatchObject({ name });
});

it('reads what Windows editors have written', async () => {
  vi.stubGlobal('fetch', async () => ({ status: 200, text: async () => '\uFEFF{"a":1}' }));
  expect((await send({ url: 'https://x.test/' })).json()).toEqual({ a: 1 });
});
