import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { textToBase64 } from '../../core/lib/base64';
import type { AlertButton } from '../../core/notices';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { buildSettings } from '../../platform/buildSettings';
import { links } from '../../platform/links';
import { network } from '../../platform/network';
import { ApiHelper } from '../links/ApiHelper';
import * as openActivities from '../navigation/openActivities';
import * as session from '../session/logOutFromApp';
import { followAppLink } from './followAppLink';

vi.mock('../session/logOutFromApp', () => ({ logOutFromApp: vi.fn() }));

const server = fakeServer();
const answerWith = (text: string) =>
  server.showAlert.mockImplementation(({ buttons }) =>
    buttons.find((button: AlertButton) => button.text === text).onPress(),
  );
const home = { dispatch: vi.fn(), openLogin: vi.fn() };
beforeEach(() => {
  Object.assign(buildSettings, { IN_APP_INTEGRATION: 'false', ALLOW_SSO: 'true', ALLOW_LOGIN: 'true' });
  vi.useFakeTimers();
  vi.clearAllMocks();
  signInWith({}, { allowOffline: () => false });
  vi.spyOn(ApiHelper, 'getRedirectUrl').mockResolvedValue('nil');
});

const IN_HOST_APP = { IN_APP_INTEGRATION: 'true' };
const TOKEN_LINK = 'https://learn.example/auth/abc/';
const GUEST_LINK = 'https://learn.example/livesession/5/eyJhIjoxfQ==';

it.each([
  ['a sign-in token', TOKEN_LINK],
  ['a welcome', 'https://learn.example/#!/welcome/W1'],
  ['a live class for guests', GUEST_LINK],
])('a link with %s asks the current user, and logs them out before it is followed', async (_, link) => {
  const forget = vi.spyOn(links, 'forgetLaunchUrl');
  answerWith('No');
  await followAppLink(link, home);
  expect(session.logOutFromApp).not.toHaveBeenCalled();
  expect(forget).toHaveBeenCalledOnce();

  answerWith('Yes');
  vi.mocked(session.logOutFromApp).mockResolvedValueOnce(true);
  await followAppLink(link, home);
  expect(home.openLogin).toHaveBeenCalledWith({
    ssoUrl: link,
    useLoginCredentials: false,
    isLinkPressed: true,
  });

  home.openLogin.mockClear();
  vi.mocked(session.logOutFromApp).mockRejectedValueOnce(false);
  await followAppLink(link, home);
  expect(home.openLogin).not.toHaveBeenCalled();
  expect(server.showSnackbar).toHaveBeenCalledOnce();
});

it.each([
  ['opens it in', undefined, 1],
  ['opens it in', 'Nordwind', 1],
  ['of another organisation opens nothing in', 'Aurora', 0],
])(
  'a guest’s link to a class %s the account of who keeps theirs (%s)',
  async (_, clientIdentifier, times) => {
    signInWith({}, { allowOffline: () => false, dbPointer: 'Nordwind' });
    const ssoUrl = 'https://learn.example/l/module/join/livesession/5';
    answerWith('No');
    await followAppLink(`${ssoUrl}/${textToBase64(JSON.stringify({ clientIdentifier }))}`, home);
    vi.runAllTimers();
    const params = { ssoUrl, useLoginCredentials: true, isAutoLogin: true };
    expect(home.openLogin.mock.calls).toEqual(Array(times).fill([params]));
    expect(session.logOutFromApp).not.toHaveBeenCalled();
  },
);

const SIGN_ON_LINK = 'https://sso.example/start';

it.each([
  ['any other link', {}, 'https://learn.example/journey/5'],
  ['within a host app, where nobody can log out, a class for guests', IN_HOST_APP, GUEST_LINK],
  ['within a host app, a sign-in token', IN_HOST_APP, TOKEN_LINK],
  ['without single sign-on, a sign-in token', { ALLOW_SSO: 'false' }, TOKEN_LINK],
  ['without single sign-on, a sign-on page', { ALLOW_SSO: 'false' }, SIGN_ON_LINK],
])('%s opens through the login screen, without a logout', async (_, settings, ssoUrl) => {
  Object.assign(buildSettings, { WEB_LOGIN_ORIGINS: SIGN_ON_LINK }, settings);
  await followAppLink(ssoUrl, home);
  vi.runAllTimers();
  expect(home.openLogin).toHaveBeenCalledWith({ ssoUrl, useLoginCredentials: true, isAutoLogin: true });
  expect(session.logOutFromApp).not.toHaveBeenCalled();
});

it.each([
  ['hands the sign-in on where there is no form and nothing may be stored', 'false', { refreshToken: 'R' }],
  ['asks for the password anew where the organisation wants that', 'true', {}],
])('a link %s', async (_, ALLOW_LOGIN, handedOn) => {
  Object.assign(buildSettings, { ALLOW_LOGIN });
  signInWith({}, { allowOffline: () => false, refreshToken: 'R' });
  const forceRelogin = vi.spyOn(ApplicationSettingsHelper, 'forceRelogin', 'get').mockReturnValue(true);
  const ssoUrl = 'https://learn.example/journey/5';
  await followAppLink(ssoUrl, home);
  vi.runAllTimers();
  const params = { ssoUrl, useLoginCredentials: true, isAutoLogin: true, ...handedOn };
  expect(home.openLogin.mock.calls).toEqual([[params]]);
  forceRelogin.mockRestore();
});

it.each([TOKEN_LINK, 'https://learn.example/journey/5'])(
  'without a connection, nobody is logged out, and people can try %s again',
  async (link) => {
    const state = vi.spyOn(network, 'getState').mockResolvedValue({ isConnected: false, type: 'none' });
    server.showAlert.mockImplementationOnce(({ buttons }) =>
      buttons.find(({ text }: AlertButton) => text === 'Try again').onPress(),
    );
    await followAppLink(link, home);
    expect(home.openLogin).not.toHaveBeenCalled();
    expect(session.logOutFromApp).not.toHaveBeenCalled();
    await vi.waitFor(() => expect(server.showAlert).toHaveBeenCalledTimes(2));
    state.mockRestore();
  },
);

it('leaves a pressed short link to the browser when it leads to a page that only the website has', async () => {
  const link = 'https://learn.example/a1';
  vi.spyOn(AppHelper, 'getAppDomainUrls').mockReturnValue(['learn.example']);
  vi.spyOn(ApiHelper, 'getRedirectUrl').mockResolvedValue('https://learn.example/l/careeradvancement');
  const open = vi.spyOn(links, 'open').mockResolvedValue(true);
  await followAppLink(link, { ...home, isPressed: true });
  vi.runAllTimers();
  expect([open.mock.calls, home.openLogin.mock.calls]).toEqual([[[link]], []]);
  await followAppLink(link, home);
  vi.runAllTimers();
  expect(home.openLogin).toHaveBeenCalledOnce();
});

it('signs in again for a link whose target could not be looked up', async () => {
  vi.spyOn(AppHelper, 'getAppDomainUrls').mockReturnValueOnce(['learn.example']);
  vi.spyOn(ApiHelper, 'getRedirectUrl').mockRejectedValue(new Error('No answer'));
  await followAppLink(GUEST_LINK, home);
  expect(home.openLogin).toHaveBeenCalledWith(expect.objectContaining({ isAutoLogin: true }));
});

it('offers another try when the device is connected but no request gets through', async () => {
  const link = 'https://learn.example/journey/5';
  server.isOffline = true;
  await followAppLink(link, home);
  expect(server.showAlert).toHaveBeenCalledOnce();
  vi.runAllTimers();
  expect(home.openLogin).not.toHaveBeenCalled();
});

it('closes a live class for a link only if whoever is in it agrees', async () => {
  const link = 'https://learn.example/journey/5';
  const isInClass = vi.spyOn(openActivities, 'isInLiveClass').mockReturnValue(true);
  const forget = vi.spyOn(links, 'forgetLaunchUrl');
  answerWith('No');
  void followAppLink(link, home);
  await vi.runAllTimersAsync();
  expect(home.openLogin).not.toHaveBeenCalled();
  expect(forget).toHaveBeenCalledOnce();
  answerWith('Yes');
  void followAppLink(link, home);
  await vi.runAllTimersAsync();
  expect(home.openLogin).toHaveBeenCalledOnce();
  isInClass.mockRestore();
});

it.each(['http://learn.example/journey/5', 'korval://auth/abc', ''])('ignores %j', async (link) => {
  await followAppLink(link, home);
  vi.runAllTimers();
  expect(home.openLogin).not.toHaveBeenCalled();
});
