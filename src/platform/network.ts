import NetInfo from '@react-native-community/netinfo';

export interface NetworkState {
  isConnected: boolean;
  /** "wifi", "cellular", "none" … */
  type: string;
}

export interface Network {
  getState(): Promise<NetworkState>;
  /** Calls the listener at once and at every change. Returns a function that unsubscribes. */
  subscribe(listener: (state: NetworkState) => void): () => void;
}

// Otherwise, iPhones ask a server outside every minute whether it can be reached. Nothing here needs the answer.
NetInfo.configure({ reachabilityShouldRun: () => false });

const toState = ({ isConnected, type }: { isConnected: boolean | null; type: string }): NetworkState => ({
  // Until the system knows, trying a request is better than refusing it.
  isConnected: isConnected !== false,
  type,
});

export const network: Network = {
  getState: async () => toState(await NetInfo.fetch()),
  subscribe: (listener) => NetInfo.addEventListener((state) => listener(toState(state))),
};
