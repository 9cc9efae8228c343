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

it.each([
  ['search results', 'a class', types.CLASSROOM_BATCH_DETAIL_CHANGE, 'refreshTodo', 'refreshSearchResults'],
  ['the feed', 'a new post', types.BUZZ_POST_CREATED, 'feed:announced', 'refreshFeed'],
  ['the feed', 'a comment', types.BUZZ_POST_COMMENT_RECEIVED, 'feed:announced', 'refreshFeed'],
] as const)(
  'never takes readers of %s to its top after a notification of %s',
  (_, __, type, event, toTop) => {
    const heard: string[] = [];
    const listeners = [event, toTop].map((name) => [name, () => heard.push(name)] as const);
    for (const [name, listener] of listeners) AppEvents.bind(name, listener);
    queueNotificationChange(notice(type));
    stand('module');
    for (const [name, listener] of listeners) AppEvents.unbind(name, listener);
    expect(heard).toEqual([event]);
  },
);

it.each<[string, number, () => unknown]>([
  ['a notification that changes nothing', types.CHAT, () => undefined],
  ['a notification to the last person', types.MODULE_ASSIGNED, clearQueuedChanges],
])('reloads nothing for %s', (_, type, leave) => {
  queueNotificationChange(notice(type));
  leave();
  stand('module');
  expect(reload).not.toHaveBeenCalled();
});
