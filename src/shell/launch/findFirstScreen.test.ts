import { beforeEach, expect, test, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { httpClient } from '../../core/requests/httpClient';
import { ApiHelper } from '../links/ApiHelper';
import { findFirstScreen } from './findFirstScreen';

const own = 'https://learn.korval.example/go/1';
const found = 'https://learn.korval.example/module/7';
const withToken = 'https://learn.korval.example/auth/abc/home';

const open = (initialUrl: string | null, authToken = '') =>
  findFirstScreen({ initialUrl, authToken, isFirstStart: true });

beforeEach(() => {
  AppSwitchDataHelper.setWhiteLabelAppConfig({ SHOW_LOGIN_INTRO_SCREEN: 'false', LOGIN_INTRO_URLS: '' });
  vi.spyOn(AppHelper, 'getAppDomainUrls').mockReturnValue(['korval.example']);
  vi.spyOn(ApiHelper, 'getRedirectUrl').mockResolvedValue('nil');
});

test.each([
  ['korval://live/42?from=korval.example', 'GuestUserLiveModuleView', {}],
  ['https://other.example/?next=korval.example', 'LoginView', {}],
  [
    'https://meet.example/classroom/liveprovider/getmeetinglink/9',
    'LoginView',
    { useLoginCredentials: true },
  ],
])('%s opens %s', async (link, name, more) => {
  expect(await open(link)).toEqual({ name, params: { ssoUrl: link, ...more } });
});

test('without a link, the token of a host app is used; without both, the plain login screen opens', async () => {
  expect(await open(null, 'korval://auth/t')).toEqual({
    name: 'LoginView',
    params: { ssoUrl: 'korval://auth/t' },
  });
  expect(await open(null)).toEqual({ name: 'LoginView' });
});

test.each([
  ['the look-up', found, true],
  ['the look-up', withToken, false],
])('a link of the platform leads where %s says: %s', async (_, target, useLoginCredentials) => {
  vi.spyOn(ApiHelper, 'getRedirectUrl').mockResolvedValue(target);
  expect((await open(own)).params).toEqual({ ssoUrl: target, useLoginCredentials });
});

test('a link without a redirect is requested itself; if nobody answers, the login form shows', async () => {
  const request = vi
    .spyOn(httpClient, 'request')
    .mockResolvedValue({ url: found, headers: new Headers() } as any);
  expect((await open(own)).params).toEqual({ ssoUrl: found, useLoginCredentials: true });
  request.mockRejectedValue(new Error('no network'));
  expect((await open(own)).params).toEqual({ ssoUrl: own, useLoginCredentials: true });
});

test('an edition with an introduction shows it at the first start only', async () => {
  AppSwitchDataHelper.setWhiteLabelAppConfig({ SHOW_LOGIN_INTRO_SCREEN: 'true', LOGIN_INTRO_URLS: 'a.png' });
  expect(await open(own)).toEqual({ name: 'IntroScreen', params: { showLoginIntro: true } });
  const later = await findFirstScreen({ initialUrl: null, authToken: '', isFirstStart: false });
  expect(later.name).toBe('LoginView');
});

test('one edition signs in with the token of links to other hosts', async () => {
  vi.spyOn(AppHelper, 'isHafirtProd').mockReturnValue(true);
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  const { params } = await open('https://sign-on.example/?token=t1');
  expect(params).toEqual({ ssoUrl: 'hafirt://auth/{"token":"t1"}' });
});
