import { QueryClient } from '@tanstack/react-query';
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

loadedData.forget = async () => {
  await queryClient.cancelQueries();
  queryClient.clear();
};
