import { useEffect } from 'react';
import { useAppEvent } from '../../core/events/useAppEvent';
import { useInView } from '../useInView';
import { useOwedReload } from './useOwedReload';

/**
 * Reloads when the user comes back to this screen, as requests it lists may have been answered on the screen
 * above, or to the app after a long absence. If `refresh` resolves with false, the reload is repeated
 * (`useOwedReload`).
 */
export function useReloadOnFocus(refresh: () => unknown) {
  const isInView = useInView();
  const noteChange = useOwedReload(refresh);
  useEffect(() => {
    if (!isInView) noteChange();
  }, [isInView, noteChange]);
  useAppEvent('refreshOutdated', noteChange);
}
