import { Platform } from 'react-native';

/** For iPhones, "https:///x" has no host: they connect nowhere. */
const WEB = /^\s*https?:\/\/[^/]/i;

/** `URL` keeps these characters as they are. iPhones then encode everything, even what is already encoded. */
const UNENCODED = /%(?![\da-f]{2})|[[-^`{-}]/gi;

/**
 * A web address in the one form that all systems read alike. Phones get no other: in "https://a.test\@b.test/",
 * `URL` finds the host a.test, but an iPhone connects to b.test.
 */
export function normalizeUrl(address: string): string {
  if (!WEB.test(address)) return address;
  try {
    const { href } = new URL(address);
    const hostEnd = href.indexOf('/', 'https://'.length);
    const plain = href.slice(0, hostEnd) + href.slice(hostEnd).replace(UNENCODED, encodeURIComponent);
    const [start, page, ...more] = plain.split('#');
    // iPhones encode a second "#", and with it everything after the first one again. Others leave it to the
    // page.
    return more.length > 0 && Platform.OS === 'ios' ? `${start}#${[page, ...more].join('%23')}` : plain;
  } catch {
    return address;
  }
}
