import { afterEach, beforeEach, expect, test } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { buildSettings } from '../../platform/buildSettings';
import { AppHelper } from '../AppHelper';
import { getClientLanguages, getLanguages } from '../languages/CurrentLanguage';
import { ApplicationSettingId } from '../settings/ids';
import { AppSwitchDataHelper } from './AppSwitchDataHelper';

function runAs(configuration: Record<string, string>) {
  AppSwitchDataHelper.setWhiteLabelAppConfig(configuration);
  AppSwitchDataHelper.setAppSwitchStatus(true);
}

afterEach(() => {
  AppSwitchDataHelper.setAppSwitchStatus(false);
  AppSwitchDataHelper.setClientLogoConfig({});
});

test('only the tests of the running edition are true', () => {
  expect(AppHelper.isGaskel()).toBe(false);
  runAs({ ENV: 'gaskel' });
  expect([AppHelper.isGaskel(), AppHelper.isGaskelBuzz()]).toEqual([true, false]);
  runAs({ ENV: 'Heilaind' });
  expect([AppHelper.isLightBackground(), AppHelper.isDarkBackgroundLogin()]).toEqual([true, false]);
});

test.each([
  [{ ENV: 'gaskelbuzz', ALLOW_LOGIN: 'false' }, true],
  [{ ENV: 'gaskel', ALLOW_LOGIN: 'true' }, false],
  [{ IN_APP_INTEGRATION: 'true', ALLOW_LOGIN: 'true' }, false],
  [{ ALLOW_LOGIN: 'true' }, true],
  [{}, false],
])(
  'decides by the configuration %o whether people can sign in with a password',
  (configuration, isAllowed) => {
    runAs(configuration);
    expect(AppHelper.allowLogin()).toBe(isAllowed);
  },
);

test.each([
  ['https://acme.example/learn/', '&lang=en&logoIdentifier=acme.example'],
  ['https://acme.example', '&lang=en&logoIdentifier=acme.example'],
  ['http://acme.example/', ''],
])('asks pages for the logo of %s', (WEBURL, identifier) => {
  runAs({ WEBURL });
  expect(AppHelper.getLogoIdentifier()).toBe(identifier);
});

test.each([
  ['https://cdn.test/start', true],
  [' HTTP://cdn.test/start', true],
  ['file:///data/user/0/app/files/page.html', false],
  [' file:///data/user/0/app/files/page.html', false],
  [undefined, false],
])('packaged content may start at %s: %s', async (pageUrl, isAllowed) => {
  const opened = AppHelper.getInteractiveActivityUrl(pageUrl as string).then(
    () => true,
    () => false,
  );
  expect(await opened).toBe(isAllowed);
});

test('a switched-in client that says nothing of screenshots allows them as the build does', () => {
  signInWith({});
  for (const [configuration, isAllowed] of [
    [{}, true],
    [{ SCREENSHOTENABLED: 'false' }, false],
  ] as const) {
    runAs(configuration);
    expect(AppHelper.isScreenshotEnabled()).toBe(isAllowed);
  }
});

test('a switched-in client offers the languages that its configuration names, or else all', () => {
  runAs({});
  for (const languages of [['null'], [], null]) {
    AppSwitchDataHelper.setClientLogoConfig({ languages });
    expect(getClientLanguages()).toHaveLength(43);
  }
  AppSwitchDataHelper.setClientLogoConfig({ languages: ['ar', 'fr'] });
  expect(getLanguages()).toEqual(['en', 'ar', 'fr']);
});

test('an edition offers each of its languages once', () => {
  expect(getLanguages()).toHaveLength(43);
  buildSettings.ENV = 'heilaind';
  const languages = getLanguages();
  buildSettings.ENV = 'korval';
  expect(languages).toHaveLength(14);
  expect(languages.slice(0, 3)).toEqual(['en', 'en-us', 'in-tl']);
});

const entitled = (appEntitlements?: unknown) =>
  signInWith({ [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } });

beforeEach(() => AppHelper.setAppUser(null));

test.each([
  ['before sign-in', () => {}, 8, 8],
  ['without entitlements', () => entitled(), 8, 8],
  ['with entitlements that are not JSON', () => signInWith({ 33: '{' }), 8, 8],
  ['with the feed alone', () => entitled({ buzzEnabled: true }), ['HomeTabTrigger', 'BuzzTabTrigger'], 3],
  [
    'of a school',
    () => signInWith({}, { isK12Segment: () => true }),
    ['HomeTabTrigger', 'BuzzTabTrigger'],
    ['CourseTabItem', 'LiveModulesTabItem'],
  ],
])('offers the right tabs %s', (_, signIn, main, learning) => {
  signIn();
  const seen = (tabs: string[], expected: unknown) => (typeof expected === 'number' ? tabs.length : tabs);
  expect(seen(AppHelper.getUserScreenTabs(), main)).toEqual(main);
  expect(seen(AppHelper.getMyJourneyTabs(), learning)).toEqual(learning);
});

test('an entitlement is answered as it is stored, and a missing one counts as on', () => {
  entitled({ mySkillEnabled: 0, myModuleEnabled: false, nativeLiveView: 'true' });
  expect(['mySkillEnabled', 'myModuleEnabled', 'other'].map(AppHelper.isTabAvailable)).toEqual([
    0,
    false,
    true,
  ]);
  expect(AppHelper.isNativeLiveView()).toBe(false);
});

test('the last user’s organisation decides texts and pictures only while signed in, or offline', () => {
  signInWith({}, { dbPointer: 'Acme' });
  AppHelper.storeUserToken('token');
  expect(AppHelper.dbPointer).toBe('Acme');
  AppHelper.storeUserToken('');
  expect(AppHelper.dbPointer).toBe('');
  AppHelper.setOnlineStatus(false);
  expect(AppHelper.dbPointer).toBe('Acme');
  AppHelper.setOnlineStatus(true);
});
