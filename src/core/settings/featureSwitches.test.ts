import { expect, test } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { CurrentLanguage } from '../languages/CurrentLanguage';
import { ApplicationSettingsHelper } from './ApplicationSettingsHelper';
import { ApplicationSettingId as Id } from './ids';
import { provideRouteNames } from './routeNames';

const signIn = (appEntitlements?: unknown, systemConfiguration?: unknown) =>
  signInWith({
    [Id.CLIENT_ENTITLEMENTS]: { appEntitlements },
    [Id.SYSTEM_CONFIGURATION]: systemConfiguration,
  });

test('switches give the stored value, else their default', () => {
  signIn(
    {
      forceRelogin: 'true',
      canShowTermsAndConditionsAlways: true,
      introScreenConfig: null,
      waterMarkImageUrl: null,
    },
    { ojtConfiguration: { isEnabled: true }, clientProducts: ['lxpgrowth'] },
  );
  const settings = ApplicationSettingsHelper;
  expect([settings.forceRelogin, settings.canShowTermsAndConditionsAlways]).toEqual([false, true]);
  expect([settings.introScreenConfig, settings.getWaterMarkImageUrl]).toEqual([[], '']);
  expect(settings.ojtConfiguration).toEqual({ isEnabled: true });
  expect([settings.isLXPGrowthEnabled, settings.isLXPProEnabled]).toEqual([true, false]);
  expect([settings.classroomCompletionLocationRadius, settings.getYoutubePlayerThreshold]).toEqual([250, 75]);
});

test('addresses and texts that a feature needs take their default when they are empty', () => {
  const keys = ['eSignatureApiUrl', 'creatorEconomyApiUrl', 'termsAndConditionsButtonText'];
  const read = () => {
    const { getEsignApiUrl, getCreatorEconomyUrl, getTermsAndConditionsButtonText } =
      ApplicationSettingsHelper;
    return [getEsignApiUrl, getCreatorEconomyUrl, getTermsAndConditionsButtonText];
  };
  signIn({});
  const defaults = read();
  expect(defaults.every(Boolean)).toBe(true);
  for (const none of [null, '']) {
    signIn(Object.fromEntries([...keys, 'getDefaultMyTodoSortOrder'].map((key) => [key, none])));
    expect(read()).toEqual(defaults);
    expect(ApplicationSettingsHelper.getDefaultMyTodoSortOrder).toBe('asc');
  }
});

test('values of the wrong type count as missing, but a number may be a text', () => {
  const read = () => {
    const { buyNowSPOCURL, getYoutubePlayerThreshold, isLXPProEnabled } = ApplicationSettingsHelper;
    return [buyNowSPOCURL, getYoutubePlayerThreshold, isLXPProEnabled];
  };
  const signInTo = (buyNowUrl: unknown, youtubePlayerThreshold: unknown, clientProducts: unknown) =>
    signInWith({
      [Id.CLIENT_ENTITLEMENTS]: { appEntitlements: { buyNowUrl } },
      [Id.MODULES_CONFIGURATION]: { selfpacedModuleConfig: { youtubePlayerThreshold } },
      [Id.SYSTEM_CONFIGURATION]: { clientProducts },
    });
  signInTo(['https://shop.test'], '', '');
  expect(read()).toEqual(['', 75, false]);
  signInTo('https://shop.test', '30', ['lxppro']);
  expect(read()).toEqual(['https://shop.test', '30', true]);
});

test.each([
  [undefined, true],
  [1, true],
  ['yes', true],
  [0, false],
  [null, false],
])('a tab whose entitlement is %j is shown: %s', (entitlement, isShown) => {
  signIn({
    mySkillEnabled: entitlement,
    myModuleEnabled: entitlement,
    myCompletedModuleEnabled: entitlement,
  });
  const { isSkillAvailable, isMyModulesEnabled, isMyCompletedModuleEnabled } = ApplicationSettingsHelper;
  expect([isSkillAvailable, isMyModulesEnabled, isMyCompletedModuleEnabled]).toEqual([
    isShown,
    isShown,
    isShown,
  ]);
});

test('chat and exploring need their entitlement, unless the organisation has no entitlements at all', () => {
  const seen = () => [
    ApplicationSettingsHelper.isChatAvailable,
    ApplicationSettingsHelper.isExploreAvailable,
  ];
  signIn();
  expect(seen()).toEqual([true, true]);
  signIn({ exploreEnabled: true });
  expect(seen()).toEqual([false, true]);
  signIn({ exploreEnabled: true, isExploreAvailable: false, isChatAvailable: true });
  expect(seen()).toEqual([true, false]);
});

test('My learning shows the dashboard, or the tabs that the organisation has', () => {
  signIn({});
  expect(ApplicationSettingsHelper.myJourneyTabs()).toEqual(['DashboardTabItem']);
  signIn({ isDashboardView: false, freeSkillEnabled: true, paidSkillEnabled: true, myModuleEnabled: false });
  expect(ApplicationSettingsHelper.myJourneyTabs()).toEqual([
    'SkillTabItem',
    'PaidSkillTabItem',
    'CompletedModuleTabItem',
  ]);
});

test('a configured skill tab keeps the defaults it does not name', () => {
  signIn({ tabsConfigInASkill: { explore: { title: null, hide: true }, unknown: {} } });
  const tabs = ApplicationSettingsHelper.tabsConfigInASkill;
  expect(Object.keys(tabs)).toEqual(['info', 'buzz', 'explore', 'myLearning']);
  expect(tabs.explore).toEqual({ title: CurrentLanguage.Language.drawer.exploreTitle, hide: true });
});

test.each([
  [
    { locked: ['A'], unlocked: ['B'] },
    { locked: ['A', 'C'], unlocked: ['B'] },
  ],
  [
    { locked: ['A'], unlocked: null },
    { locked: ['A'], unlocked: ['B', 'C'] },
  ],
  [undefined, { locked: [], unlocked: [] }],
])('reads from %o on which screens screenshots are allowed', (listForScreenshots, expected) => {
  provideRouteNames(() => ['A', 'B', 'C']);
  signIn({ listForScreenshots });
  expect(ApplicationSettingsHelper.listForScreenshots).toEqual(expected);
});

test('cookie consent is read from the raw settings of a sign-in reply', () => {
  const settings = [
    { settingId: 1, settingValue: '' },
    {
      settingId: 33,
      settingValue: '{"appEntitlements":{"isCookieConsentEnabled":true,"cookieConsentDomainId":"id"}}',
    },
  ];
  for (const list of [settings, settings.map((setting) => JSON.stringify(setting))]) {
    expect(ApplicationSettingsHelper.isCookieConsentEnabled(list)).toBe(true);
    expect(ApplicationSettingsHelper.cookieConsentDomainId(list)).toBe('id');
  }
  for (const list of [undefined, [], [settings[0]], [{ settingId: 33, settingValue: '{' }]]) {
    expect(ApplicationSettingsHelper.isCookieConsentEnabled(list)).toBe(false);
  }
});
