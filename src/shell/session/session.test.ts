import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { newRecordingPath, personalFolders } from '../../core/files/personalFolders';
import { savedFilesFolder } from '../../core/files/savedFiles';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { files } from '../../platform/files';
import { push } from '../../platform/push';
import { navigationRef } from '../navigation/navigationRef';
import { followOpenedNotifications } from '../notifications/openedNotifications';
import { PushNotificationsHelper } from '../notifications/PushNotificationsHelper';
import { RouteNames } from '../RouteNames';
import { logOutFromApp } from './logOutFromApp';
import { provideSessionService } from './sessionServices';
import { UserSessionHelper } from './UserSessionHelper';
import { removeUserData } from './userData';
import { clearVeriffVerified, saveVeriffVerified, shouldCallVeriff } from './veriffMarker';

const MINUTE = 60_000;
const TWO_HOURS = 120 * MINUTE;

beforeEach(() => {
  signInWith({}, { allowOffline: () => false, refreshToken: 'r' });
  AppHelper.storeUserToken('token');
});
afterEach(() => vi.useRealTimers());

it('reports to the server every two minutes that a session in use goes on', async () => {
  vi.useFakeTimers();
  const update = vi.spyOn(UserSessionHelper, 'updateUserSession').mockRejectedValue(500);
  const failed = vi.fn();
  UserSessionHelper.setCallBackForAJAXFailure(failed);
  UserSessionHelper.setUserLoggedInStatus(true);
  UserSessionHelper.initializeUserSessionTimer();
  UserSessionHelper.initializeUserSessionTimer();
  await vi.advanceTimersByTimeAsync(2 * MINUTE);
  expect(update).toHaveBeenCalledTimes(1);
  expect(failed).toHaveBeenCalledWith('', 500);

  UserSessionHelper.handleAppStateChange('background');
  await vi.advanceTimersByTimeAsync(2 * MINUTE);
  expect(update).toHaveBeenCalledTimes(1);
  UserSessionHelper.handleAppStateChange('active');
  await vi.advanceTimersByTimeAsync(2 * MINUTE);
  expect(update).toHaveBeenCalledTimes(2);
});

it.each([
  [500, false],
  [401, true],
])('when the server answers a log-out with %i, ends the session here: %s', async (status, hasEnded) => {
  vi.spyOn(UserSessionHelper, 'updateUserSession').mockRejectedValue(status);
  const end = vi.fn();
  provideSessionService('chat', { isAvailable: () => true, start: vi.fn(), end });
  const { keyAuthResponse, keyLastInitialNotificationData } = StorageHelper.keys;
  // The second key holds a notification for the home screen, which the next person must not see.
  const personal = [keyAuthResponse, keyLastInitialNotificationData];
  for (const key of personal) await StorageHelper.setItem(key, '{}');
  const result = await logOutFromApp().catch((refusal) => refusal);
  expect(result).toBe(hasEnded);
  expect(AppHelper.retrieveUserToken()).toBe(hasEnded ? '' : 'token');
  for (const key of personal) expect(await StorageHelper.getItemOrNull(key)).toBe(hasEnded ? null : '{}');
  expect(end).toHaveBeenCalledTimes(hasEnded ? 1 : 0);
  expect(UserSessionHelper.isUserLoggedIn).toBe(!hasEnded);
});

it('signs out whoever closes the app before the push service has answered', async () => {
  const { keyRefreshToken } = StorageHelper.keys;
  await StorageHelper.setItem(keyRefreshToken, 'r');
  vi.spyOn(push, 'deleteToken').mockReturnValueOnce(new Promise(() => {}));
  void logOutFromApp(true);
  await vi.waitFor(async () => expect(await StorageHelper.getItemOrNull(keyRefreshToken)).toBeNull());
});

it.each(['Acme', ''])('deletes what people of “%s” sent, not what they saved', async (dbPointer) => {
  signInWith({}, { allowOffline: () => false, dbPointer });
  const going = [
    `${personalFolders.chat()}/conversation/message/photo.jpg`,
    newRecordingPath(),
    '/temporary/ImagePicker/photo.jpg',
    '/temporary/notice-1.jpg',
    // Only a copy: the file itself is in the downloads of the phone or browser.
    `${savedFilesFolder()}/certificate.jpg`,
  ];
  const staying = ['/documents/certificate.jpg', '/documents/.7-Acme/p9/page.png'];
  for (const path of [...going, ...staying]) await files.writeText(path, 'content');
  await logOutFromApp(true);
  expect(await Promise.all([...going, ...staying].map(files.exists))).toEqual([
    ...going.map(() => false),
    ...staying.map(() => true),
  ]);
});

it('leaves a host app its session and its files', async () => {
  vi.spyOn(AppHelper, 'isInAppIntegration').mockReturnValue(true);
  const update = vi.spyOn(UserSessionHelper, 'updateUserSession').mockResolvedValue('');
  await expect(logOutFromApp()).rejects.toBe(false);
  expect(update).not.toHaveBeenCalled();

  const photo = '/temporary/ImagePicker/photo.jpg';
  await files.writeText(photo, 'content');
  await removeUserData();
  expect(await files.exists(photo)).toBe(true);
});

it('removes the notifications from the system’s tray, so that the next person cannot read them', async () => {
  const close = vi.fn();
  const Notification = class {
    static permission = 'granted';
    close = close;
  };
  vi.stubGlobal('Notification', Notification);
  await push.display({ id: 'm1', title: 'Kofi Mensah', body: 'See you at noon' });
  await logOutFromApp(true);
  vi.unstubAllGlobals();
  expect(close).toHaveBeenCalledOnce();
});

it('does not follow the notification that started the app again after a logout', async () => {
  const notice = { messageId: 'm1', shownAt: 1000, data: {}, isLocal: false };
  vi.spyOn(push, 'getLaunchMessage').mockResolvedValue(notice);
  await logOutFromApp(true);
  const notify = vi.spyOn(PushNotificationsHelper, 'notify').mockReturnValue();
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getRootState').mockReturnValue({
    index: 0,
    routes: [{ name: RouteNames.DRAWER_HOME_VIEW }],
  } as any);
  vi.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ name: RouteNames.HOME_VIEW } as any);
  const end = followOpenedNotifications();
  await new Promise((resolve) => setTimeout(resolve, 10));
  end();
  expect(notify).not.toHaveBeenCalled();
});

it('trusts an identity check for two hours', async () => {
  expect(await shouldCallVeriff()).toBe(true);
  await saveVeriffVerified();
  const now = Date.now();
  const clock = vi.spyOn(Date, 'now');
  clock.mockReturnValue(now + TWO_HOURS - 100);
  expect(await shouldCallVeriff()).toBe(false);
  clock.mockReturnValue(now + TWO_HOURS);
  expect(await shouldCallVeriff()).toBe(true);
  clock.mockReturnValue(now);
  await clearVeriffVerified();
  expect(await shouldCallVeriff()).toBe(true);
});
