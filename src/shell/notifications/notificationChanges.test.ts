import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AppEvents } from '../../core/events/AppEvents';
import { NotificationEntity } from '../../models/NotificationEntity';
import { notificationEventTypes as types } from '../../models/notificationEventTypes';
import { navigationRef } from '../navigation/navigationRef';
import {
  clearQueuedChanges,
  fireNotificationChange,
  fireQueuedChanges,
  queueNotificationChange,
} from './notificationChanges';

const reload = vi.fn();
const notice = (eventType: number) => new NotificationEntity({ eventType });
const stand = (key: string) => {
  vi.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ key, name: key });
  fireQueuedChanges();
};

beforeEach(() => {
  AppEvents.bind('refreshTodo', reload);
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  stand('list');
});
afterEach(() => {
  AppEvents.unbind('refreshTodo', reload);
  reload.mockClear();
});

it('reloads lists once for many notifications, and not while somebody reads the screen in front', () => {
  for (const type of [types.MODULE_ASSIGNED, types.CLASSROOM_INVITE, types.MODULE_ASSIGNED]) {
    queueNotificationChange(notice(type));
  }
  stand('list');
  expect(reload).not.toHaveBeenCalled();
  stand('module');
  stand('list');
  expect(reload).toHaveBeenCalledTimes(1);
});

it('reloads lists at once for a tapped notification, and not again for its arrival', () => {
  queueNotificationChange(notice(types.MODULE_ASSIGNED));
  fireNotificationChange(notice(types.MODULE_ASSIGNED));
  stand('module');
  expect(reload).toHaveBeenCalledTimes(1);
});

it('leaves search results as they are after a notification of a class: some would go back to their top', () => {
  const search = vi.fn();
  AppEvents.bind('refreshSearchResults', search);
  queueNotificationChange(notice(types.CLASSROOM_BATCH_DETAIL_CHANGE));
  stand('module');
  AppEvents.unbind('refreshSearchResults', search);
  expect([reload.mock.calls.length, search.mock.calls.length]).toEqual([1, 0]);
});

it.each<[string, number, () => unknown]>([
  ['a notification that changes nothing', types.BUZZ_POST_CREATED, () => undefined],
  ['a notification to the last person', types.MODULE_ASSIGNED, clearQueuedChanges],
])('reloads nothing for %s', (_, type, leave) => {
  queueNotificationChange(notice(type));
  leave();
  stand('module');
  expect(reload).not.toHaveBeenCalled();
});
