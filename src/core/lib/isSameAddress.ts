import { normalizeUrl } from '../../platform/normalizeUrl';

function written(address: string): string {
  try {
    return normalizeUrl(new URL(address).href);
  } catch {
    return address;
  }
}

/** Compares addresses in encoded form, because phones encode them when they open a page. */
export const isSameAddress = (one: string, other: string): boolean => written(one) === written(other);
