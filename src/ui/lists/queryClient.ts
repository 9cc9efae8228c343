import { type Query, QueryClient } from '@tanstack/react-query';
import { type Moment, passedSince, thisMoment } from '../../core/dates/measuredTime';
import { loadedData } from './loadedData';

/**
 * Holds the data of the open screens, and drops it when they close. Queries also run without a network: the
 * request functions answer from stored data then.
 */
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      networkMode: 'always',
      retry: false,
      refetchOnWindowFocus: false,
      refetchOnReconnect: false,
      gcTime: 0,
      structuralSharing: false,
    },
    mutations: { networkMode: 'always', retry: false, gcTime: 0 },
  },
});

/** Milliseconds. Whoever leaves a screen that has been loading for longer and opens it again expects a new try. */
const PATIENCE = 10_000;
const starts = new WeakMap<Query, Moment>();
/** The same for loads that were started again: each new try gets twice the time, as a slow server may need it. */
const limits = new WeakMap<Query, number>();

queryClient.getQueryCache().subscribe((event) => {
  const { query } = event;
  if (event.type === 'updated' && event.action.type === 'fetch') starts.set(query, thisMoment());
  if (event.type !== 'observerAdded' || event.observer.options.enabled === false) return;
  const start = starts.get(query);
  if (query.state.fetchStatus !== 'fetching' || query.getObserversCount() > 1 || !start) return;
  // The screen that is opening then starts the load again, instead of waiting for the old request. It doesn't if the
  // old data seems to come from the future, because the device's clock has been put back.
  const limit = limits.get(query) ?? PATIENCE;
  if (passedSince(start) <= limit || !query.isStaleByTime()) return;
  limits.set(query, 2 * limit);
  void query.cancel({ silent: true });
});

loadedData.forget = async () => {
  await queryClient.cancelQueries();
  queryClient.clear();
};
