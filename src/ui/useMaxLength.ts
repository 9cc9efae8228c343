import { useState } from 'react';

/**
 * The `maxLength` of a field: `limit`, or the length of a longer text that it began with. Otherwise Backspace
 * would do nothing on iPhones, and Android would cut off the end.
 */
export function useMaxLength(limit: number, text: string): number {
  const [begunWith] = useState(text.length);
  return Math.max(limit, begunWith, text.length);
}
