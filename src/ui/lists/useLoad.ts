import { type QueryKey, useQuery } from '@tanstack/react-query';
import { useCallback, useEffect, useRef } from 'react';
import { checkAnswer, loadingStateOf, refreshQuery } from './loads';
import { queryClient } from './queryClient';

export interface LoadOptions<Data> {
  /** Names the question with all that it depends on: `['calendar', month, filter]`. A new key asks anew. */
  key: QueryKey;
  /** Take `signal` only to end a request early when its screen is left. */
  load: (context: { readonly signal: AbortSignal }) => Promise<Data>;
  /** Nothing to show; without it, nothing at all and an empty list count as empty. */
  isEmpty?: (data: Data) => boolean;
  /** While false, nothing is asked. */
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
  };
  const { data, error, isRefetching, status } = useQuery({ ...options, enabled: isEnabled }, queryClient);
  const newest = useRef(options);
  useEffect(() => {
    newest.current = options;
  });

  const refresh = useCallback(() => {
    const { queryKey, queryFn } = newest.current;
    return refreshQuery(queryKey, () => queryClient.query({ queryKey, queryFn, staleTime: 0 }));
  }, []);

  /** For changes that the server has already taken: `setData((post) => ({ ...post, isLiked: true }))`. */
  const setData = useCallback((change: (data: Data) => Data) => {
    queryClient.setQueryData<Data>(newest.current.queryKey, (held) =>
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
