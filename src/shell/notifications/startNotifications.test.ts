import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { notificationEventTypes as types } from '../../models/notificationEventTypes';
import { appState } from '../../platform/appState';
import { type PushMessage, push } from '../../platform/push';
import { navigationRef } from '../navigation/navigationRef';
import { RouteNames } from '../RouteNames';
import { endSessionServices } from '../session/sessionServices';
import { removeUserData } from '../session/userData';
import { dataMessageWithImages } from './noticeDisplay';
import { PushNotificationsHelper } from './PushNotificationsHelper';
import { startNotifications } from './startNotifications';

const settled = () => new Promise((resolve) => setTimeout(resolve, 10));
const message = (given: Partial<PushMessage>): PushMessage => ({
  messageId: 'm1',
  data: {},
  isLocal: false,
  ...given,
});

const server = fakeServer();
let listeners: Record<string, (value?: any) => void>;
const display = vi.fn(async () => undefined);
const notify = vi.fn();
let end: () => void = () => undefined;

beforeEach(() => {
  listeners = {};
  vi.spyOn(push, 'display').mockImplementation(display);
  vi.spyOn(PushNotificationsHelper, 'notify').mockImplementation(notify);
  const subscribe = (name: string) => (listener: (value: any) => void) => {
    listeners[name] = listener;
    return () => delete listeners[name];
  };
  vi.spyOn(push, 'onMessage').mockImplementation(subscribe('message'));
  vi.spyOn(push, 'onOpened').mockImplementation(subscribe('opened'));
  vi.spyOn(navigationRef, 'addListener').mockImplementation((_, listener) =>
    subscribe('state')(listener as any),
  );
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
});
afterEach(() => {
  end();
  AppHelper.storeUserToken('');
  vi.clearAllMocks();
});

function stand(root: string, screen: string) {
  const state = { index: 0, routes: [{ name: screen }] };
  vi.spyOn(navigationRef, 'getRootState').mockReturnValue({
    index: 0,
    routes: [{ name: root, state }],
  } as any);
  vi.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ name: screen } as any);
}
const openHome = () => {
  stand(RouteNames.DRAWER_HOME_VIEW, RouteNames.HOME_VIEW);
  listeners.state();
};

it('follows a tapped notification once, as soon as somebody is signed in', async () => {
  stand(RouteNames.LOGIN_VIEW, RouteNames.LOGIN_VIEW);
  end = startNotifications();
  listeners.opened(message({ messageId: 'old' }));
  listeners.opened(message({ messageId: 'new' }));
  expect(notify).not.toHaveBeenCalled();
  openHome();
  listeners.state();
  expect(notify.mock.calls.map(([{ messageId }]) => messageId)).toEqual(['new']);
  listeners.opened(message({ messageId: 'next' }));
  expect(notify).toHaveBeenCalledTimes(2);
});

it.each([
  ['logged out', endSessionServices],
  ['lost their session', () => removeUserData({ dbPointer: 'Nordwind' })],
])('never opens a notification for the next person that waited for one who has %s', async (_, leave) => {
  stand(RouteNames.TERMS_AND_CONDITIONS, RouteNames.TERMS_AND_CONDITIONS);
  end = startNotifications();
  listeners.opened(message({ messageId: 'private' }));
  await leave();
  openHome();
  expect(notify).not.toHaveBeenCalled();
});

it.each([
  ['signs in first', RouteNames.OFFLINE_VIEW, () => server.refuse('api.test', 401), true],
  [
    'opens at once while the server is down',
    RouteNames.OFFLINE_VIEW,
    () => server.refuse('api.test', 504),
    false,
  ],
  [
    'opens at once while only other servers are within reach',
    RouteNames.OFFLINE_VIEW,
    () => server.answer('api.test', () => Promise.reject(new TypeError('Failed to fetch'))),
    false,
  ],
  ['opens over an activity', RouteNames.REVAMP_ACTIVITY_VIEW, () => server.refuse('api.test', 401), false],
])('after a start without a network, a tapped notification %s', async (_, screen, prepare, signsIn) => {
  signInWith({}, { dbPointer: 'Nordwind' });
  AppHelper.forgetUserToken();
  AppHelper.awaitUserToken();
  prepare();
  const dispatch = vi
    .spyOn(navigationRef, 'dispatch')
    .mockImplementation(() => stand(RouteNames.LOGIN_VIEW, RouteNames.LOGIN_VIEW));
  stand(RouteNames.DRAWER_HOME_VIEW, screen);
  end = startNotifications();
  listeners.opened(message({ messageId: 'early' }));
  listeners.opened(message({ messageId: 'last' }));
  if (signsIn) {
    await vi.waitFor(() => expect(dispatch).toHaveBeenCalledTimes(1));
    expect(notify).not.toHaveBeenCalled();
    // The notification opens even if the sign-in has failed, and led back to the downloads.
    openHome();
  }
  await vi.waitFor(() => expect(notify.mock.calls.map(([{ messageId }]) => messageId)).toEqual(['last']));
  expect(dispatch).toHaveBeenCalledTimes(signsIn ? 1 : 0);
});

it.each([
  ['again', RouteNames.OFFLINE_VIEW, 2],
  ['only once if an activity was begun since', RouteNames.REVAMP_ACTIVITY_VIEW, 1],
])('after the sign-in, opens what was tapped without a network %s', async (_, screen, count) => {
  signInWith({}, { dbPointer: 'Nordwind' });
  AppHelper.forgetUserToken();
  AppHelper.awaitUserToken();
  server.refuse('api.test', 504);
  stand(RouteNames.DRAWER_HOME_VIEW, RouteNames.OFFLINE_VIEW);
  end = startNotifications();
  listeners.opened(message({ messageId: 'early' }));
  await vi.waitFor(() => expect(notify).toHaveBeenCalledTimes(1));
  stand(RouteNames.DRAWER_HOME_VIEW, screen);
  listeners.state();
  stand(RouteNames.LOGIN_VIEW, RouteNames.LOGIN_VIEW);
  AppHelper.storeUserToken('token');
  listeners.state();
  expect(notify).toHaveBeenCalledTimes(1);
  openHome();
  listeners.state();
  expect(notify.mock.calls.map(([{ messageId }]) => messageId)).toEqual(Array(count).fill('early'));
});

it('follows the notification that started the app only once, but also a newer one about the same thing', async () => {
  for (const [shownAt, count] of [
    [1000, 1],
    [1000, 1],
    [2000, 2],
  ]) {
    vi.spyOn(push, 'getLaunchMessage').mockResolvedValue(message({ messageId: 'launch-1', shownAt }));
    stand(RouteNames.LOGIN_VIEW, RouteNames.LOGIN_VIEW);
    end = startNotifications();
    await settled();
    openHome();
    await settled();
    await vi.waitFor(() => expect(notify).toHaveBeenCalledTimes(count));
    end();
  }
  expect(notify.mock.calls.map(([{ shownAt }]) => shownAt)).toEqual([1000, 2000]);
});

it('follows no notification again that was tapped while the app was open', async () => {
  const tapped = message({ messageId: 'running', shownAt: 3000 });
  stand(RouteNames.DRAWER_HOME_VIEW, RouteNames.HOME_VIEW);
  end = startNotifications();
  listeners.opened(tapped);
  end();
  vi.spyOn(push, 'getLaunchMessage').mockResolvedValue(tapped);
  end = startNotifications();
  await settled();
  expect(notify).toHaveBeenCalledTimes(1);
});

it('leaves newly enrolled reportees to the home’s own pop-ups', async () => {
  const data = { eventType: String(types.VIEW_ENROLLED_REPORTEES), eventData: '{"mappedOn":"2024-03-05"}' };
  vi.spyOn(push, 'getLaunchMessage').mockResolvedValue(
    message({ messageId: 'launch-2', body: 'Two people', data }),
  );
  stand(RouteNames.DRAWER_HOME_VIEW, RouteNames.HOME_VIEW);
  end = startNotifications();
  await settled();
  await vi.waitFor(async () =>
    expect(await StorageHelper.getItemPromise(StorageHelper.keys.keyLastInitialNotificationData)).toEqual({
      eventType: types.VIEW_ENROLLED_REPORTEES,
      eventData: { mappedOn: '2024-03-05' },
      title: 'Two people',
    }),
  );
  expect(notify).not.toHaveBeenCalled();
});

it.each<[string, Partial<PushMessage>, object | null]>([
  ['a title alone', { title: 'A' }, null],
  ['a text alone', { body: 'Tom &amp; Jo' }, { id: 'm1', title: 'Notification', body: 'Tom &amp; Jo' }],
  [
    'both in the data',
    { data: { title: 'A', body: 'B', imageUrl: 'p' } },
    { title: 'A', body: 'B', imageUrl: 'p' },
  ],
  [
    'a rich text',
    {
      data: {
        custom_notification: JSON.stringify({
          body: 'Tom &amp;lt; Jo',
          picture: 'p',
          my_custom_data: { entityId: 4, eventType: 2 },
        }),
      },
    },
    { id: 'com.korval.app-4-2', title: 'Korval', body: 'Tom &lt; Jo', imageUrl: 'p' },
  ],
  [
    'support',
    { data: { source: 'freshchat_user', conv_id: 'c1', user_name: 'Ada', body: 'Hi' } },
    { id: 'c1', title: 'Ada', body: 'Hi' },
  ],
])('shows a message with %s while the app is in front', async (_, given, notice) => {
  end = startNotifications();
  listeners.message(message(given));
  await settled();
  await vi.waitFor(() =>
    expect(display.mock.calls).toEqual(notice ? [[expect.objectContaining(notice)]] : []),
  );
});

it('shows no second notification in the background for a message that the system has shown, and opens nothing', async () => {
  await dataMessageWithImages(message({ title: 'A', body: 'B', data: { eventType: '2' } }));
  expect([display.mock.calls, notify.mock.calls]).toEqual([[], []]);
});

it.each([
  ['at the start and at each return', false, [1, 1, 2]],
  ['never within a host app, whose number it is', true, [0, 0, 0]],
])('removes the number on the app’s icon %s', (_, isHosted, expected) => {
  vi.spyOn(AppHelper, 'isInAppIntegration').mockReturnValue(isHosted);
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    listeners.appState = listener;
    return () => delete listeners.appState;
  });
  const clearBadge = vi.spyOn(push, 'clearBadge');
  end = startNotifications();
  const counts = [clearBadge.mock.calls.length];
  for (const state of ['background', 'active']) {
    vi.spyOn(appState, 'current').mockReturnValue(state);
    listeners.appState?.(state);
    counts.push(clearBadge.mock.calls.length);
  }
  expect(counts).toEqual(expected);
});
