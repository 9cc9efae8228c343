import { TurboModuleRegistry } from 'react-native';
import { normalizeUrl } from './normalizeUrl';

async function load() {
  // In an app built without the native code, such as Expo Go, the package throws as soon as it is loaded.
  if (!TurboModuleRegistry.get('CookieManager')) return undefined;
  return (await import('@preeternal/react-native-cookie-manager')).default;
}

/** Deletes the cookies of all web views: the user is then signed out of every page that they have shown. */
export async function clearPageCookies(): Promise<void> {
  // All stores, because iPhones keep a second one, from which new web views get their cookies.
  await (await load())?.clearAllStores();
}

/** The cookies that web views have for this address, as the value of a request's header; "" if there are none. */
export async function pageCookies(url: string): Promise<string> {
  return (await (await load())?.getCookieHeader(normalizeUrl(url), { iosCookieStore: 'webKit' })) ?? '';
}

const namesAt = async (url: string): Promise<string[]> =>
  (await pageCookies(url).catch(() => ''))
    .split(';')
    .map((cookie) => cookie.split('=', 1)[0].trim())
    .filter(Boolean);

export interface PageVisit {
  /** Call this before a page loads, and with `isSent` when only its start was reported, as after a sent form. */
  enter(url: string, isSent?: boolean): void;
  /** Deletes the cookies that these pages have left. */
  end(): Promise<void>;
}

/** On Android, all web views share their cookies: those that were there before a visit belong to other pages. */
export function startPageVisit(): PageVisit {
  const sites = new Map<string, { earlier: Promise<string[]>; pages: Set<string> }>();
  return {
    enter: (url, isSent) => {
      // "https://a.test:443" is the same site as "https://a.test", as which the page is reported later.
      const address = /^(https?:\/\/[^/?#]+)[^?#]*/i.exec(normalizeUrl(url));
      if (!address) return;
      const [page, site] = address;
      const known = sites.get(site);
      if (known) {
        known.pages.add(page);
        return;
      }
      // By the time a sent form's page starts, its cookies are there: they can't be told from earlier ones.
      const earlier = isSent ? Promise.resolve([]) : namesAt(page);
      sites.set(site, { earlier, pages: new Set([page]) });
    },
    end: async () => {
      const cookies = await load();
      for (const { earlier, pages } of sites.values()) {
        const others = await earlier;
        for (const page of pages) {
          const left = (await namesAt(page)).filter((name) => !others.includes(name));
          for (const name of left) await cookies?.clearByName(page, name).catch(() => undefined);
        }
      }
    },
  };
}
