import { useMemo } from 'react';
import { isUnavailable } from '../../core/requests/isUnavailable';
import { LoadingState } from './LoadingState';
import type { useLoad } from './useLoad';
import { useRetryOnReturn } from './useRetryOnReturn';

type Load = Pick<ReturnType<typeof useLoad>, 'loadingState' | 'error' | 'retry'>;

/**
 * For a load whose failure isn't shown, because the page then leaves something out: retries it when the connection or
 * people come back. Not if the server has refused for good: a hidden widget would then appear for a moment each time.
 */
export function useHiddenRetry({ loadingState, error, retry }: Load) {
  // Judged when the load fails: an empty reply from a time offline would look like a refusal once people are online.
  const isFinal = useMemo(() => isUnavailable(error), [error]);
  const mayHelp = loadingState === LoadingState.OFFLINE_NOT_AVAILABLE && !isFinal;
  useRetryOnReturn(mayHelp ? retry : undefined);
}
