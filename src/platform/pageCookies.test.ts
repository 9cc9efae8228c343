import { expect, it, vi } from 'vitest';
import { startPageVisit } from './pageCookies.ts';

const jar = vi.hoisted(() => ({ cookies: [] as { site: string; path: string; name: string }[] }));
vi.mock('react-native', () => ({ TurboModuleRegistry: { get: () => ({}) } }));
vi.mock('@preeternal/react-native-cookie-manager', () => {
  const seenAt = (url: string) => jar.cookies.filter(({ site, path }) => url.startsWith(site + path));
  return {
    default: {
      getCookieHeader: async (url: string) =>
        seenAt(url)
          .map(({ name }) => `${name}=a=b`)
          .join('; '),
      clearByName: async (url: string, name: string) => {
        const gone = seenAt(url).filter((cookie) => cookie.name === name);
        jar.cookies = jar.cookies.filter((cookie) => !gone.includes(cookie));
      },
    },
  };
});

it('deletes the cookies that pages leave on all their sites, and none of other pages', async () => {
  const [career, bank] = ['https://career.test', 'https://bank.test'];
  const earlier = [
    { site: career, path: '/', name: 'company' },
    { site: 'https://other.test', path: '/', name: 'session' },
  ];
  jar.cookies = [...earlier];
  const visit = startPageVisit();
  visit.enter(`${career}:443/start?token=1`);
  await new Promise((resolve) => setTimeout(resolve));
  jar.cookies.push({ site: career, path: '/', name: 'session' });
  visit.enter(`${career}/jobs/7`, true);
  jar.cookies.push({ site: career, path: '/jobs', name: 'seen' });
  // A form leads to the bank, and its page has already set a cookie when it is reported.
  jar.cookies.push({ site: bank, path: '/pay', name: 'payer' });
  visit.enter(`${bank}/pay/5`, true);
  await visit.end();
  expect(jar.cookies).toEqual(earlier);
});
