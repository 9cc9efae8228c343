import { useState } from 'react';
import { deviceInfo } from '../platform/device';

/**
 * The `maxLength` of a field: `limit`, or the length of a longer text that it began with. Otherwise Backspace
 * would do nothing on iPhones, and Android would cut off the end.
 */
export function useMaxLength(limit: number, text: string): number {
  const [begunWith] = useState(text.length);
  // Browsers let a word exceed the limit while it is being composed, and cut it afterwards: the limit must
  // not grow with it.
  return Math.max(limit, begunWith, deviceInfo.isBrowser ? 0 : text.length);
}
