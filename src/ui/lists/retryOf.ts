import { LoadingState } from './LoadingState';
import type { useLoad } from './useLoad';

/** Asks again if a load has failed; otherwise undefined. */
export const retryOf = ({
  loadingState,
  retry,
}: Pick<ReturnType<typeof useLoad>, 'loadingState' | 'retry'>) =>
  loadingState === LoadingState.OFFLINE_NOT_AVAILABLE ? retry : undefined;
