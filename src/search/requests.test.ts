import { afterEach, expect, it, vi } from 'vitest';
import { session } from '../core/session/session';
import { getAllProviders } from './requests';

afterEach(() => {
  session.storeMoocProviders(null);
  vi.unstubAllGlobals();
});

it('asks for the providers until they are known, then no more', async () => {
  const replies = [new Response('', { status: 500 }), new Response('null'), new Response('[]')];
  const ask = vi.fn(async () => replies.shift()!);
  vi.stubGlobal('fetch', ask);
  await expect(getAllProviders()).rejects.toBeTruthy();
  await expect(getAllProviders()).rejects.toBeTruthy();
  expect([await getAllProviders(), await getAllProviders()]).toEqual([[], []]);
  expect(ask).toHaveBeenCalledTimes(3);
});
