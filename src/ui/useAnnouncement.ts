import { useEffect } from 'react';
import { announce } from '../platform/announce';

/** Makes screen readers say a text when it appears; an empty text says nothing. */
export function useAnnouncement(text: string) {
  useEffect(() => {
    if (text) announce(text);
  }, [text]);
}
