import { useEffect } from 'react';
import { announce } from '../platform/announce';

/** Has a screen reader say what others see come; nothing for "". */
export function useAnnouncement(text: string) {
  useEffect(() => {
    if (text) announce(text);
  }, [text]);
}
