import { useEffect, useEffectEvent } from 'react';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { isUnavailable } from '../../core/requests/isUnavailable';

/**
 * For the page of one thing: whether it was deleted or withdrawn. Lists may still have it, and are notified
 * once the page closes. Before that, a page that reloads on the same event would load and fail forever.
 */
export function useGone({ data, error }: { data: unknown; error: unknown }): boolean {
  const isGone = data === null || isUnavailable(error);
  const notify = useEffectEvent(() => {
    if (isGone) fireRefreshEvents('foundGone');
  });
  useEffect(() => () => notify(), []);
  return isGone;
}
