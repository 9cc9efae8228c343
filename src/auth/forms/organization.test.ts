import { beforeEach, expect, it, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { buildSettings } from '../../platform/buildSettings';
import { isUnanswered } from '../refusals';
import * as request from './getLogoConfigRequest';
import { installOrganization } from './installOrganization';
import { signOnAddress } from './signOnAddress';

const { keys } = StorageHelper;

beforeEach(() => {
  vi.useFakeTimers();
});

it('stores an organisation’s edition before the marker that the next start relies on', async () => {
  const restart = vi.spyOn(LocalesHelper, 'reloadJSContext').mockImplementation(() => undefined);
  const order: string[] = [];
  const write = StorageHelper.setItemPromise;
  vi.spyOn(StorageHelper, 'setItemPromise').mockImplementation(async (key, value) => {
    order.push(key);
    return write.call(StorageHelper, key, value);
  });
  vi.spyOn(request, 'getLogoConfigRequest').mockResolvedValue(
    JSON.stringify({
      clientIdentifier: 'Aurora',
      themeColor: '#6B3FA0',
      clientUrl: 'https://aurora.example',
      serverUrl: 'https://api.example/',
      dbPointer: 'Aurora',
      authManager: 5,
      whiteLabeledAppConfigs: { ENV: 'aurora' },
    }),
  );
  await installOrganization('http://www.aurora.example/login', () => true);
  expect(request.getLogoConfigRequest).toHaveBeenCalledWith({ url: 'https://aurora.example' });
  expect(order).toEqual([
    keys.keyOrganizationUrl,
    keys.keyWhiteLabelAppConfig,
    keys.keyIsSwitchedFromWhiteLabelApp,
  ]);
  expect(await StorageHelper.getItemPromise(keys.keyOrganizationTheme)).toBe('#6B3FA0');
  expect(await StorageHelper.getItemPromise(keys.keyWhiteLabelAppConfig)).toEqual({
    ENV: 'aurora',
    WEBURL: 'https://aurora.example',
    SERVER: 'https://api.example/',
    DBPOINTER: 'Aurora',
    AUTH_MANAGER_TYPE: 5,
  });
  expect(restart).not.toHaveBeenCalled();
  vi.runAllTimers();
  expect(restart).toHaveBeenCalledTimes(1);
});

it('keeps the server among an edition’s own settings where the service names no other', async () => {
  vi.spyOn(LocalesHelper, 'reloadJSContext').mockImplementation(() => undefined);
  vi.spyOn(request, 'getLogoConfigRequest').mockResolvedValue(
    '{"serverUrl":null,"whiteLabeledAppConfigs":{"ENV":"aurora","SERVER":"https://api.example/"}}',
  );
  await installOrganization('aurora.example', () => true);
  expect(await StorageHelper.getItemPromise(keys.keyWhiteLabelAppConfig)).toEqual({
    ENV: 'aurora',
    SERVER: 'https://api.example/',
  });
});

it('restarts the app with the sign-in page of an organisation without an edition, in place of the last person', async () => {
  await StorageHelper.setItem(keys.keyRefreshToken, 'kept');
  const restart = vi.spyOn(LocalesHelper, 'reloadJSContext').mockImplementation(() => undefined);
  vi.spyOn(request, 'getLogoConfigRequest').mockResolvedValue(
    '{"clientIdentifier":"Nordwind","themeColor":"#0B6E8F"}',
  );
  await installOrganization('nordwind.example', () => true);
  vi.runAllTimers();
  expect(restart).toHaveBeenCalledTimes(1);
  expect(AppHelper.getOrganizationDbPointer()).toBe('Nordwind');
  expect(await StorageHelper.getItemPromise(keys.keyOrganizationUrl)).toBe('https://nordwind.example');
  expect(await StorageHelper.getItemPromise(keys.keyOrganizationTheme)).toBe('#0B6E8F');
  expect(await StorageHelper.getItemPromise(keys.keyRefreshToken)).toBeNull();
  expect(await StorageHelper.getItemPromise(keys.keyIsSwitchedFromWhiteLabelApp)).toBeNull();
});

it('refuses an answer that names no organisation', async () => {
  const restart = vi.spyOn(LocalesHelper, 'reloadJSContext').mockImplementation(() => undefined);
  vi.spyOn(request, 'getLogoConfigRequest').mockResolvedValue('{"clientIdentifier":null}');
  await expect(installOrganization('nordwind.example', () => true)).rejects.toThrow();
  vi.runAllTimers();
  expect(restart).not.toHaveBeenCalled();
});

it('takes a page that answers for the service as no answer', async () => {
  vi.spyOn(request, 'getLogoConfigRequest').mockResolvedValue('<html>');
  const failure = await installOrganization('aurora.example', () => true).catch((reason) => reason);
  expect(isUnanswered(failure)).toBe(true);
});

it('leaves the app as it is for somebody who has gone back meanwhile', async () => {
  const restart = vi.spyOn(LocalesHelper, 'reloadJSContext').mockImplementation(() => undefined);
  vi.spyOn(request, 'getLogoConfigRequest').mockResolvedValue(
    '{"clientIdentifier":"Aurora","whiteLabeledAppConfigs":{"ENV":"aurora"}}',
  );
  AppHelper.setOrganizationDbPointer(null);
  await installOrganization('aurora.example', () => false);
  vi.runAllTimers();
  expect(restart).not.toHaveBeenCalled();
  expect([AppHelper.getOrganizationDbPointer(), localStorage.length]).toEqual([null, 0]);
});

const PATH = 'https://a.example/ssoservice/sso/initiatesinglesignon';

it.each([
  ['https://a.example/login?x=1', 'https://a.example/login?x=1'],
  ['https://a.example/login?where=', 'https://a.example/login?where=https%3A%2F%2Forg.example'],
  ['https://bridge.example/initsso', 'https://bridge.example/initsso?q=mobile'],
  ['https://a.example/?to=https://bridge.example', 'https://a.example/?to=https://bridge.example'],
  [`${PATH}?`, `${PATH}?q=mobile`],
  [`${PATH}?where=`, `${PATH}?where=https%3A%2F%2Forg.example&q=mobile`],
])('opens the sign-on provider %s at %s', (url, address) => {
  buildSettings.SIGN_ON_PAGES_URL = 'https://bridge.example/';
  expect(signOnAddress(url, 'https://org.example')).toBe(address);
});
