import { Platform } from 'react-native';
import { normalizeUrl } from './normalizeUrl';

/** Addresses that are encoded already. Most are, so a long list of pictures needn't parse each one. */
const ENCODED = /^https?:(?:[\w\-.~:/?#@!$&'()*+,;=]|%[\da-f]{2})*$/i;

/**
 * The address of a video, a sound or a picture, as the system gets it. In "a%20b/ü.mp4", iPhones encode the
 * "ü", but the "%" as well, and then find no such file.
 */
export const mediaAddress = (address: string): string =>
  Platform.OS !== 'ios' || ENCODED.test(address) ? address : normalizeUrl(address);
