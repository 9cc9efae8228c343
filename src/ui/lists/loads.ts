import { CancelledError, type Query, type QueryKey } from '@tanstack/react-query';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { isRefusal } from '../../core/requests/failures';
import { session } from '../../core/session/session';
import { LoadingState } from './LoadingState';
import { queryClient } from './queryClient';

interface LoadStatus {
  hasData: boolean;
  isEmpty: boolean;
  hasFailed: boolean;
}

export function loadingStateOf({ hasData, isEmpty, hasFailed }: LoadStatus): LoadingState {
  if (hasData) return isEmpty ? LoadingState.FETCHED_BUT_EMPTY : LoadingState.FETCHED_AND_AVAILABLE;
  return hasFailed ? LoadingState.OFFLINE_NOT_AVAILABLE : LoadingState.FETCHING;
}

/** Offline, a missing answer means that none is stored. That is a failed load, not an empty one. */
export function checkAnswer<Answer>(answer: Answer): Answer {
  if (answer == null && !session.getOnlineStatus()) throw new Error('Offline, and nothing is kept');
  return (answer ?? null) as Answer;
}

/**
 * How long no request may run before all loads count as finished, in milliseconds: one load often follows
 * another.
 */
const QUIET_TIME = 1000;

/** Resolves once no screen has loaded data for a moment. */
export const afterLoads = () =>
  new Promise<void>((resolve) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const finish = () => {
      end();
      resolve();
    };
    const look = () => {
      clearTimeout(timer);
      if (queryClient.isFetching() === 0) timer = setTimeout(finish, QUIET_TIME);
    };
    const end = queryClient.getQueryCache().subscribe(look);
    look();
  });

interface Load {
  queryKey: QueryKey;
  enabled: boolean;
}

/** The newest refresh of each query. */
const refreshes = new WeakMap<Query, Promise<boolean>>();

/**
 * Asks the server again, if the load is enabled. A running request is cancelled: it may have left before the change
 * that calls for the refresh. If the refresh fails, the old data stays on screen, so a notice has to say so. Resolves
 * with false if a later try may bring the new data. A cancelled refresh ends like the one that has replaced it.
 */
export async function refreshQuery(
  { queryKey, enabled }: Load,
  ask: () => Promise<unknown>,
): Promise<boolean> {
  if (!enabled) return true;
  const query = queryClient.getQueryCache().find({ queryKey, exact: true });
  const run = async () => {
    // Without `silent`, a cancelled refresh would end as if it had brought the new data.
    await queryClient.cancelQueries({ queryKey, exact: true }, { silent: true });
    try {
      await ask();
      return true;
    } catch (error) {
      if (error instanceof CancelledError) {
        const newest = query && refreshes.get(query);
        return newest !== undefined && newest !== refresh && newest;
      }
      if (query?.isActive() && query.state.data !== undefined) {
        const { alert, emptyView } = CurrentLanguage.Language.common;
        // Many refreshes follow something that has been saved: the notice must not sound as if that had failed.
        const text = session.getOnlineStatus() ? emptyView.sorryWeAreLost : alert.offlineAlert;
        // Several lists may fail at once, often right after a notice about what has led to the refresh.
        showSnackbar({ text, isMinor: true });
      }
      return isRefusal(error);
    }
  };
  const refresh: Promise<boolean> = run();
  if (query) refreshes.set(query, refresh);
  return refresh;
}
