import { afterEach, expect, it, vi } from 'vitest';
import { deviceInfo } from '../../platform/device';
import { send } from './transport';

afterEach(() => {
  vi.unstubAllGlobals();
  deviceInfo.isBrowser = true;
});

/** On phones, the error for every failed request has the same name. */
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
])('%s gives an error with the same name as in browsers', async (_, timeout, name) => {
  vi.stubGlobal('fetch', phoneFetch);
  await expect(send({ url: 'https://x.test/', timeout })).rejects.toMatchObject({ name });
});

it.each([
  [false, 'https://x.test/@y.test/'],
  [true, 'https://x.test\\@y.test/'],
])(
  'phones, which could find another host in it, get the plain address; in a browser: %s',
  async (isBrowser, address) => {
    deviceInfo.isBrowser = isBrowser;
    const fetch = vi.fn(async (_url: string) => ({ text: async () => '' }));
    vi.stubGlobal('fetch', fetch);
    await send({ url: 'https://x.test\\@y.test/' });
    expect(fetch.mock.calls[0][0]).toBe(address);
  },
);

it('reads JSON with a byte order mark, as Windows editors write it', async () => {
  vi.stubGlobal('fetch', async () => ({ status: 200, text: async () => '\uFEFF{"a":1}' }));
  expect((await send({ url: 'https://x.test/' })).json()).toEqual({ a: 1 });
});

it.each([
  ['/#!/welcome/R1', '/web/', '/web/#!/welcome/R1'],
  ['/#!/welcome/R1', '/#!/login', '/#!/login'],
  ['/a', '/b', '/b'],
])('the page that %s names outlives a redirect to %s', async (asked, answering, url) => {
  vi.stubGlobal('fetch', async () => ({ url: `https://x.test${answering}`, text: async () => '' }));
  expect((await send({ url: `https://x.test${asked}` })).url).toBe(`https://x.test${url}`);
});
