import { useEffect, useEffectEvent, useRef } from 'react';
import { useAppEvent } from '../../core/events/useAppEvent';
import { session } from '../../core/session/session';
import { useInView } from '../useInView';
import { useIsOnline } from '../useIsOnline';

/**
 * Reloads when the user comes back to this screen, as requests it lists may have been answered on the screen
 * above, or to the app after a long absence. Offline, where a reload brings nothing new, it waits for the
 * connection. If `refresh` resolves with false, the reload is repeated once the connection comes back, unless the
 * returned function has been called since.
 */
export function useReloadOnFocus(refresh: () => unknown, isEnabled = true) {
  const isInView = useInView();
  const isOnline = useIsOnline();
  const wasInView = useRef(true);
  const isOutdated = useRef(false);
  const latest = useRef<unknown>(undefined);
  const reload = useEffectEvent(async () => {
    // Stay outdated until the reload has finished: its reply may be lost with the connection, long before the
    // request fails.
    isOutdated.current = true;
    const own = refresh();
    latest.current = own;
    const hasReply = (await own) !== false;
    // An older reload that was cancelled resolves as if its data were new.
    if (hasReply && own === latest.current) isOutdated.current = false;
  });
  useEffect(() => {
    if (isInView && !wasInView.current) isOutdated.current = isEnabled;
    wasInView.current = isInView;
    if (isOutdated.current && isInView && isEnabled && isOnline) void reload();
  }, [isInView, isEnabled, isOnline]);
  useAppEvent('refreshOutdated', () => {
    if (isInView && isEnabled && session.getOnlineStatus()) void reload();
  });
  return () => {
    isOutdated.current = false;
  };
}
