import { useEffect, useSyncExternalStore } from 'react';
import { removeFromTray } from '../../models/removeFromTray';
import { appState } from '../../platform/appState';
import { useInView } from '../../ui/useInView';
import type { Conversation } from './chatTypes';
import { readIds } from './notificationHandlers';

/**
 * Removes the phone's notifications about a conversation once people see its messages. More of them come while
 * it is open: these are removed when people leave it or the app.
 */
export function useReadNotifications({ itemId, isTeam }: Conversation, isLoaded: boolean) {
  const isActive = useSyncExternalStore(appState.subscribe, appState.current) === 'active';
  const isRead = useInView() && isActive && isLoaded;
  useEffect(() => {
    if (!isRead) return;
    const clear = () =>
      removeFromTray(({ chatItemData }) => {
        const about = readIds(chatItemData);
        return about.itemId === itemId && about.isTeam === isTeam;
      });
    clear();
    return clear;
  }, [isRead, itemId, isTeam]);
}
