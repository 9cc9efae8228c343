import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { AppHelper } from '../core/AppHelper';
import { ApplicationSettingId } from '../core/settings/ids';
import { StorageHelper } from '../core/storage/StorageHelper';
import { doDeepLinking } from '../shell/links/DeepLinkHelper';
import { fakeNavigation } from '../ui/gallery/fakeNavigation';
import { afterTerms, handleChangePasswordFlow, passGates } from './signInGates';

fakeServer();

const { keys } = StorageHelper;
const navigation = fakeNavigation({ replace: vi.fn() });
const user = { userId: 7, userStatus: 1, disablePasswordChange: () => false };
const link = { journeyId: '5' };
/** The screen that is open, with what it was opened with. */
const opened = () => JSON.stringify(navigation.replace.mock.lastCall);
const signIn = (appEntitlements: object, person = user) =>
  signInWith({ [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } }, person);
const beginFirstSteps = (listItemValue: string) =>
  StorageHelper.setItem(keys.keyOnboardingStatus, JSON.stringify([{ listItemValue }, null]));

beforeEach(() => {
  navigation.replace.mockClear();
});

it('asks once for a new password after terms that come every time, and then follows the link', async () => {
  signIn({ canShowTermsAndConditions: true, canShowTermsAndConditionsAlways: true });
  await passGates(user, link, navigation);
  expect(opened()).toContain('TermsAndConditions');
  await handleChangePasswordFlow(user, navigation);
  expect(opened()).toContain('MyProfileView');

  await StorageHelper.setItem(`${keys.keyPassword}7`, true);
  await passGates(user, {}, navigation);
  await handleChangePasswordFlow(user, navigation);
  expect(opened()).toContain('"journeyId":"5"');
});

it.each([
  ['a guest, who has no password', { userStatus: 4 }, { canShowPasswordChangeView: true }, 'DrawerHomeView'],
  ['somebody who may not change theirs', { disablePasswordChange: () => true }, {}, 'DrawerHomeView'],
  [
    'somebody who may not, but has to',
    { disablePasswordChange: () => true },
    { canShowPasswordChangeView: true },
    'MyProfileView',
  ],
])('leads %s on after the terms', async (_, traits, settings, screen) => {
  const person = { ...user, ...traits };
  signIn({ canShowTermsAndConditions: true, ...settings }, person);
  await afterTerms(person, navigation);
  expect(opened()).toContain(screen);
  expect(opened().includes('MyProfileView')).toBe(screen === 'MyProfileView');
});

it('leads people whom a host app signs in, and who have no password, to the terms and then home', async () => {
  vi.spyOn(AppHelper, 'isInAppIntegration').mockReturnValue(true);
  signIn({ canShowTermsAndConditions: true, canShowPasswordChangeView: true });
  await passGates(user, {}, navigation);
  expect(opened()).toContain('TermsAndConditions');
  await afterTerms(user, navigation);
  expect(opened()).toBe('["DrawerHomeView",{}]');
});

it('leads a new colleague from the introduction to the first steps, and then where the link leads', async () => {
  signIn({ canShowIntroScreen: true });
  await beginFirstSteps('In progress');
  await passGates(user, link, navigation);
  const [screen, { goOn }] = navigation.replace.mock.lastCall!;
  expect(screen).toBe('IntroScreen');
  await goOn(navigation);
  expect(opened()).toContain('Onboarding');
  doDeepLinking(navigation);
  expect(opened()).toContain('"journeyId":"5"');
});

it('doesn’t follow one person’s link when somebody else signs in', async () => {
  signIn({ canShowTermsAndConditions: true });
  await passGates(user, link, navigation);
  const next = { ...user, userId: 8 };
  signIn({}, next);
  await passGates(next, {}, navigation);
  expect(opened()).toBe('["DrawerHomeView",{}]');
});
