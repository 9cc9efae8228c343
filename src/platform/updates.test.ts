import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { buildSettings } from './buildSettings';
import { updates } from './updates';

const code = new TextEncoder().encode('the new code');

function serve(hash: string): void {
  const releases = [
    { label: 'v2', isMandatory: false, url: 'v2.js', hash },
    { label: 'v10', isMandatory: true, url: 'v10.js', hash },
  ];
  vi.stubGlobal('fetch', async (url: string | URL) =>
    String(url).startsWith('https://updates.example.com/list?')
      ? Response.json({ releases })
      : new Response(code),
  );
}

beforeEach(() => {
  buildSettings.UPDATE_URL = 'https://updates.example.com/list';
});
afterEach(() => {
  buildSettings.UPDATE_URL = '';
  window.localStorage.clear();
  vi.unstubAllGlobals();
});

it('takes the newest release when its hash is right', async () => {
  serve(bytesToHex(sha256(code)));
  expect(await updates.check()).toEqual({ label: 'v10', isMandatory: true });
  const progress = vi.fn();
  await updates.download(progress);
  expect(progress).toHaveBeenLastCalledWith(code.length, code.length);

  window.localStorage.setItem('korval.release', 'v10');
  expect(await updates.check()).toBeNull();
});

it('refuses a release that was changed on its way', async () => {
  serve(bytesToHex(sha256(new TextEncoder().encode('the announced code'))));
  await updates.check();
  await expect(updates.download()).rejects.toThrow();
  await expect(updates.apply()).rejects.toThrow();
});
