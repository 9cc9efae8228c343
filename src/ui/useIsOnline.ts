import { useSyncExternalStore } from 'react';
import { session } from '../core/session/session';

/** Whether there is a connection; redraws the component that uses it when that changes. */
export const useIsOnline = () => useSyncExternalStore(session.subscribeToConnection, session.getOnlineStatus);
