import { type QueryKey, useQuery } from '@tanstack/react-query';
import { useCallback } from 'react';
import { useLatest } from '../useLatest';
import { checkAnswer, loadingStateOf, refreshQuery } from './loads';
import { queryClient } from './queryClient';

export interface LoadOptions<Data> {
  /** Identifies the load by all that it depends on: `['calendar', month, filter]`. A new key loads again. */
  key: QueryKey;
  /** Once `signal` has been read, leaving the screen cancels the load. */
  load: (context: { readonly signal: AbortSignal }) => Promise<Data>;
  /** Whether there is nothing to show. By default that is a missing answer or an empty list. */
  isEmpty?: (data: Data) => boolean;
  /** While false, nothing is loaded, not even by `refresh`. */
  isEnabled?: boolean;
}

const holdsNothing = (data: unknown) => data == null || (Array.isArray(data) && data.length === 0);

/**
 * One load of a screen or widget. A reply to an older key is dropped. `refresh` keeps the data until the new
 * data is there; `retry` is for the failure view.
 */
export function useLoad<Data>({ key, load, isEmpty = holdsNothing, isEnabled = true }: LoadOptions<Data>) {
  const options = {
    queryKey: key,
    queryFn: async (context: { readonly signal: AbortSignal }) => checkAnswer(await load(context)),
    enabled: isEnabled,
  };
  const { data, error, isRefetching, status } = useQuery(options, queryClient);
  const latest = useLatest(options);

  const refresh = useCallback(() => {
    const asked = latest.current;
    return refreshQuery(asked, () => queryClient.query({ ...asked, staleTime: 0 }));
  }, []);

  /**
   * Changes the loaded data once the server has accepted a change: `setData((post) => ({ ...post, isLiked:
   * true }))`.
   */
  const setData = useCallback((change: (data: Data) => Data) => {
    queryClient.setQueryData<Data>(latest.current.queryKey, (held) =>
      held === undefined ? undefined : change(held),
    );
  }, []);

  const hasData = data !== undefined;
  return {
    data,
    loadingState: loadingStateOf({
      hasData,
      isEmpty: hasData && isEmpty(data),
      hasFailed: status === 'error',
    }),
    error: error as unknown,
    isRefreshing: isRefetching,
    refresh,
    retry: refresh,
    setData,
  };
}
