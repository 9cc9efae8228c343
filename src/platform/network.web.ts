import type { Network, NetworkState } from './network';

const state = (): NetworkState => {
  const isConnected = navigator.onLine !== false;
  return { isConnected, type: isConnected ? 'wifi' : 'none' };
};

export const network: Network = {
  getState: async () => state(),
  subscribe: (listener) => {
    const notify = () => listener(state());
    window.addEventListener('online', notify);
    window.addEventListener('offline', notify);
    notify();
    return () => {
      window.removeEventListener('online', notify);
      window.removeEventListener('offline', notify);
    };
  },
};
