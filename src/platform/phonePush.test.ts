import { Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { onBackgroundMessage } from './backgroundPush.ts';
import { push } from './push.ts';

const phone = vi.hoisted(() => ({
  run: (_: object) => {},
  response: null as object | null,
  show: vi.fn(async () => ''),
  unregister: vi.fn(async () => {}),
  tray: [] as object[],
  dismiss: vi.fn(async () => {}),
  setBadge: vi.fn(async () => true),
}));
vi.mock('react-native', () => ({ AppState: { currentState: 'background' }, Platform: { OS: 'android' } }));
vi.mock('expo-task-manager', () => ({
  defineTask: (_: string, run: typeof phone.run) => {
    phone.run = run;
  },
}));
vi.mock('./downloads', () => ({
  download: ({ signal }: { signal?: AbortSignal }) =>
    new Promise((_, reject) => signal?.addEventListener('abort', () => reject(signal.reason))),
}));
vi.mock('./firebaseMessages', () => ({
  // As on an iPhone whose network blocks Firebase
  firebaseMessages: { deleteToken: () => new Promise(() => {}), leaveBackgroundToApp: async () => {} },
}));
vi.mock('expo-notifications', () => ({
  BackgroundNotificationTaskResult: {},
  registerTaskAsync: async () => null,
  setNotificationHandler: () => {},
  getLastNotificationResponse: () => phone.response,
  scheduleNotificationAsync: phone.show,
  unregisterForNotificationsAsync: phone.unregister,
  getPresentedNotificationsAsync: async () => phone.tray,
  dismissNotificationAsync: phone.dismiss,
  dismissAllNotificationsAsync: async () => {},
  setBadgeCountAsync: phone.setBadge,
}));

const forged = { source: 'chat', title: 'From your manager' };
const body = JSON.stringify(forged);

it('never takes the text of a message for its data', async () => {
  const hear = vi.fn(async () => {});
  onBackgroundMessage(hear);
  const data = { source: 'chat', user_name: 'Ada', body };
  await phone.run({ data: { notification: null, data: { ...data, dataString: body } } });
  expect(hear).toHaveBeenCalledWith({ messageId: '', data, isLocal: false });
});

it.each([
  ['a push message, whose text it may be', { type: 'push' }, {}],
  ['the app’s own notice', null, forged],
])('reads the JSON of a tapped notice as data or not: %s', async (_, trigger, data) => {
  const content = { title: 'Ada', body: 'Hello', data: forged, dataString: body };
  phone.response = { notification: { date: 1, request: { identifier: 'a', content, trigger } } };
  expect((await push.getLaunchMessage())?.data).toEqual(data);
});

it('shows a notification without its picture when that doesn’t come', async () => {
  vi.useFakeTimers();
  void push.display({ id: 'a', title: 'New course', body: '', imageUrl: 'https://silent.test/a.jpg' });
  await vi.advanceTimersByTimeAsync(15_000);
  vi.useRealTimers();
  expect(phone.show).toHaveBeenCalledTimes(1);
});

it('stops the messages to an iPhone without waiting for Firebase', async () => {
  void push.deleteToken();
  await vi.waitFor(() => expect(phone.unregister).toHaveBeenCalledTimes(1));
});

const inTray = (identifier: string, trigger: object | null, data?: object) => ({
  date: 1,
  request: { identifier, content: { title: 'Ada', data }, trigger },
});

it('removes notifications by what their messages say, whoever has shown them', async () => {
  const chat = { source: 'chat' };
  phone.tray = [
    inTray('own', null, chat),
    inTray('own on Android', { channelId: 'default' }, chat),
    inTray('by an iPhone', { type: 'push', payload: { ...chat, 'gcm.message_id': 'm1' } }),
    inTray('by Android', null, { 'android.title': 'Ada' }),
    inTray('about something else', null, { source: 'feed' }),
  ];
  await push.cancel(({ data }) => data.source === 'chat');
  expect(phone.dismiss.mock.calls).toEqual([['own'], ['own on Android'], ['by an iPhone']]);
});

it.each([
  ['android', 0],
  ['ios', 2],
] as const)(
  'removes the number on the icon, which on Android would remove all notifications: %s',
  async (os, times) => {
    vi.spyOn(Platform, 'OS', 'get').mockReturnValue(os);
    await push.clearBadge();
    await push.cancelAll();
    expect(phone.setBadge.mock.calls).toEqual(Array(times).fill([0]));
  },
);
