import { useEffect, useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { parseJson } from '../../core/lib/parseJson';
import { NotificationEntity } from '../../models/NotificationEntity';
import { removeFromTray } from '../../models/removeFromTray';
import { LoadingState } from '../../ui/lists/LoadingState';
import { usePagedList } from '../../ui/lists/usePagedList';
import { useLatest } from '../../ui/useLatest';
import { NotificationHelper } from './NotificationHelper';
import { clearNotifications, getNotificationDeletionStatus, loadNotifications } from './requests';

const idOf = ({ notificationId }: NotificationEntity) => notificationId;

/** The phone's tray lacks the list's ids: the same event about the same thing is the same notification. */
const removeRowsFromTray = (rows: NotificationEntity[]) =>
  removeFromTray(({ eventType, entityId }) =>
    rows.some(
      (row) => row.entityId && row.eventType === eventType && String(row.entityId) === String(entityId),
    ),
  );

/**
 * The signed-in user's notifications. `onCount` gets the number of unread ones, or -1 when none are left at
 * all. `dismiss` and `clearAll` resolve false when the server has not deleted anything.
 */
export function useNotifications(onCount: (count: number) => void) {
  const [round, setRound] = useState(0);
  const [isClearing, setIsClearing] = useState(false);
  const list = usePagedList({
    key: ['notifications', AppHelper.getAppUser()?.userId, round],
    loadPage: loadNotifications,
    getId: idOf,
  });
  const latest = useLatest(list);
  const unread = useRef<number | null>(null);
  const dismissing = useRef(new Set<string>());

  const updateCount = (count: number) => {
    unread.current = count;
    onCount(count);
    AppEvents.fire('inappnotification:refresh', count);
  };
  const fetchCount = () =>
    void NotificationEntity.fetchNotificationCountAndUpdate({
      callback: ({ notificationsCount }) => updateCount(notificationsCount),
    });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once, when the list opens
  useEffect(fetchCount, []);

  const startAnew = () => setRound((before) => before + 1);

  const remove = (notificationId: string) => {
    const { hasMore, setItems } = latest.current;
    let wasUnread = false;
    let isLast = false;
    setItems((rows) => {
      const left = rows.filter((row) => row.notificationId !== notificationId);
      wasUnread = rows.some((row) => row.notificationId === notificationId && !row.isRead);
      isLast = left.length === 0;
      return left;
    });
    if (isLast && hasMore) startAnew();
    if (isLast && !hasMore) updateCount(-1);
    else if (wasUnread && unread.current) updateCount(unread.current - 1);
  };

  const dismiss = async (notificationId: string): Promise<boolean> => {
    if (dismissing.current.has(notificationId)) return true;
    dismissing.current.add(notificationId);
    const dismissed = latest.current.items.filter((row) => idOf(row) === notificationId);
    try {
      const reply = await NotificationHelper.dismissNotification(notificationId);
      if (!getNotificationDeletionStatus(parseJson(reply))) return false;
    } catch {
      return false;
    } finally {
      dismissing.current.delete(notificationId);
    }
    remove(notificationId);
    removeRowsFromTray(dismissed);
    return true;
  };

  const clearAll = async (): Promise<boolean> => {
    setIsClearing(true);
    const { items } = latest.current;
    const isCleared = await clearNotifications().catch(() => false);
    if (isCleared) {
      updateCount(-1);
      removeRowsFromTray(items);
      startAnew();
    } else {
      // The server may have deleted them although no reply came. Until it says so, the rows stay.
      void latest.current.refresh();
    }
    setIsClearing(false);
    return isCleared;
  };

  const refresh = () => {
    void list.refresh();
    fetchCount();
  };

  return {
    ...list,
    loadingState: isClearing ? LoadingState.FETCHING : list.loadingState,
    refresh,
    dismiss,
    clearAll,
  };
}
