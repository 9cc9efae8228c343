import { useEffect } from 'react';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { announce } from '../platform/announce';

/** Makes screen readers say a text when it appears; an empty text says nothing. */
export function useAnnouncement(text: string) {
  useEffect(() => {
    if (text) announce(text);
  }, [text]);
}

/** The same for a text in a live region. Only iOS has none: anywhere else it would be said twice. */
export const useLiveText = (text: string) => useAnnouncement(PlatformHelper.isIosApp() ? text : '');
