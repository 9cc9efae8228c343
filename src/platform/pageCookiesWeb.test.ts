import { expect, it, vi } from 'vitest';
import { storeCookies } from './pageCookies.web';

it('stores cookies only for the app’s own domain, and deletes these alone, also after a reload', async () => {
  const { happyDOM } = window as unknown as { happyDOM: { setURL(url: string): void } };
  happyDOM.setURL('https://app.firm.example/home/');
  // biome-ignore lint/suspicious/noDocumentCookie: this is what other pages of the domain do
  document.cookie = 'company=1; Domain=firm.example; Path=/';
  expect(storeCookies('https://films.example.net/a.m3u8', 'policy=x')).toBe(false);
  expect(storeCookies('https://films.firm.example/a.m3u8', 'policy=x; key=a=b')).toBe(true);
  happyDOM.setURL('https://films.firm.example/');
  expect(document.cookie).toBe('company=1; policy=x; key=a=b');
  vi.resetModules();
  await (await import('./pageCookies.web')).clearPageCookies();
  await expect.poll(() => document.cookie).toBe('company=1');
});
