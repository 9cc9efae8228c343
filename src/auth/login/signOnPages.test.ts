import { beforeEach, expect, it, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { buildSettings } from '../../platform/buildSettings';
import { configureStore } from '../../shell/store/configureStore';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { createLoginScreen } from './loginScreen';
import { newPasswordContext } from './newPasswordContext';
import { isSignOnPage } from './sheetMessages';

const create = (params = {}) =>
  createLoginScreen({ navigation: fakeNavigation(), params, store: configureStore(), launchToken: '' });

beforeEach(() => {
  Object.assign(buildSettings, {
    WEB_LOGIN_ORIGINS: 'https://sso.platform.example/, https://auth.platform.example',
    SIGN_ON_PAGES_URL: 'https://pages.example/sign-on/',
    SAML_START_URL: 'https://saml.example/',
    OAUTH_RETURN_URL: 'https://return.example/oauth.html',
  });
  AppSwitchDataHelper.setWhiteLabelAppConfig({ WEBURL: 'https://learn.example/app/' });
});

it.each([
  ['https://sso.platform.example/a?b', true],
  ['https://learn.example/sign-on', true],
  ['https://otp.example/start', true],
  ['https://pages.example/end', true],
  ['https://saml.example/done', true],
  ['https://return.example/oauth.html?code=1', true],
  ['https://sso.platform.example.evil.example/', false],
  ['https://evil.example/?next=https://sso.platform.example/', false],
  ['http://learn.example/', false],
  ['about:blank', false],
])('obeys messages from the page %s: %s', (page, isHeard) => {
  const screen = create();
  screen.set({ otpUrl: 'https://otp.example/' });
  expect(isSignOnPage(screen, page)).toBe(isHeard);
});

it.each<[link: string | null, params: object, context: object]>([
  [
    'https://a.example/#!/passwordreset/x/passwordreset/R%2B1',
    {},
    { authRef: 'R%2B1', isPasswordReset: true },
  ],
  [
    'https://a.example/#!/welcome/W1?from=mail',
    {},
    { authRef: 'W1', isPasswordReset: false, isUrlReset: true },
  ],
  [
    'https://a.example/#!/welcome/W1',
    { encryptedString: 'E' },
    { authRef: 'E', isPasswordReset: true, isUrlReset: false, canLoginAfterReset: true },
  ],
  [null, {}, { authRef: undefined, isPasswordReset: false, canLoginAfterReset: false }],
])('sets a new password for %s %j', (authUrl, params, context) => {
  const { login } = create();
  expect(newPasswordContext({ params, authUrl }, login)).toMatchObject(context);
});

it('takes a first password from the login state where organisations are asked for first', () => {
  vi.spyOn(AppHelper, 'shouldDisplayUnifiedLogin').mockReturnValue(true);
  const screen = create();
  screen.updateState({ handleFirstTimeLogin: true, encryptedString: 'S' });
  expect(newPasswordContext(screen, screen.login)).toMatchObject({ authRef: 'S', canLoginAfterReset: true });
});
