import type { Network, NetworkState } from './network';

const state = (): NetworkState => {
  const isConnected = navigator.onLine !== false;
  return { isConnected, type: isConnected ? 'wifi' : 'none' };
};

export const network: Network = {
  getState: async () => state(),
  subscribe: (listener) => {
    const tell = () => listener(state());
    window.addEventListener('online', tell);
    window.addEventListener('offline', tell);
    tell();
    return () => {
      window.removeEventListener('online', tell);
      window.removeEventListener('offline', tell);
    };
  },
};
