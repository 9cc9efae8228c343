/** For iPhones, "https:///x" has no host: they connect nowhere. */
const WEB = /^\s*https?:\/\/[^/]/i;

/** Where `URL` leaves these as they are, iPhones encode them, and once more what is encoded already. */
const UNENCODED = /%(?![\da-f]{2})|[[-^`{-}]/gi;

/**
 * A web address in the one form that all systems read alike. Phones get no other: in "https://a.test\@b.test/",
 * `URL` finds the host a.test, but an iPhone connects to b.test.
 */
export function plainAddress(address: string): string {
  if (!WEB.test(address)) return address;
  try {
    const { href } = new URL(address);
    const hostEnd = href.indexOf('/', 'https://'.length);
    return href.slice(0, hostEnd) + href.slice(hostEnd).replace(UNENCODED, encodeURIComponent);
  } catch {
    return address;
  }
}
