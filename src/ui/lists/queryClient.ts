import { QueryClient } from '@tanstack/react-query';
import { loadedData } from './loadedData';

/**
 * Holds what the open screens have loaded, and nothing longer than they are open. Offline answers come from
 * the request functions, so queries run without a network too.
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
