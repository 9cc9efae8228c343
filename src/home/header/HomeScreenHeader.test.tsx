import { render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { TerminologyHelper } from '../../core/languages/TerminologyHelper';
import { ApplicationSettingId } from '../../core/settings/ids';
import { GlobalContext } from '../../shell/home/GlobalContext';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { HomeScreenHeader } from './HomeScreenHeader';

beforeEach(() => {
  TerminologyHelper.init({});
});
afterEach(() => {
  vi.restoreAllMocks();
});

const { HOME_TAB_TRIGGER, LEADERBOARD_TAB_TRIGGER } = RouteNames;
const insets = { top: 0, bottom: 0, left: 0, right: 0 };

function draw(appEntitlements: object, props = {}, user = {}, unreadNotificationCount = 0) {
  signInWith({ [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } }, user);
  render(
    <SafeAreaInsetsContext.Provider value={insets}>
      <GlobalContext.Provider value={{ unreadNotificationCount }}>
        <HomeScreenHeader
          routeName={HOME_TAB_TRIGGER}
          navigation={fakeNavigation()}
          route={{ key: 'r', name: 'r' }}
          {...props}
        />
      </GlobalContext.Provider>
    </SafeAreaInsetsContext.Provider>,
  );
}
const labels = () =>
  [...screen.queryAllByRole('button'), ...screen.queryAllByRole('tab')].map(
    (one) => one.getAttribute('aria-label') ?? one.textContent,
  );

const everything = {
  exploreEnabled: true,
  getShowAllModules: true,
  getShowCalender: true,
  shouldShowQrScannerInDashboard: true,
  buyNowUrl: 'https://shop.test',
};
const plain = { getShowCalender: false };

it.each<[string, object, object, object, string[]]>([
  [
    'everything switched on',
    everything,
    {},
    {},
    ['Menu', 'Scan QR code', 'Search', 'All Modules', 'ENROLL NOW', 'Calendar', 'Notifications'],
  ],
  ['nothing but what everybody has', plain, {}, {}, ['Menu', 'Notifications']],
  [
    'a student, who has no search',
    { ...plain, exploreEnabled: true },
    {},
    { isK12Segment: () => true },
    ['Menu', 'Notifications'],
  ],
  [
    'a search bar in place of everything else',
    { ...everything, canShowFullSearchBar: true },
    {},
    {},
    ['Menu', 'Search', 'Notifications'],
  ],
  [
    'nothing at all where the tab draws its own header',
    { ...everything, canShowFullSearchBar: true },
    { hideHeaderForHomeTab: true },
    {},
    [],
  ],
  [
    'the switch to the contests',
    { isContestEnabled: true },
    { routeName: LEADERBOARD_TAB_TRIGGER },
    {},
    ['Menu', 'How points are earned', 'Leaderboard', 'Contests'],
  ],
])('shows %s', (_what, entitlements, props, user, expected) => {
  draw(entitlements, props, user);
  expect(labels()).toEqual(expected);
});

it('hides the calendar in one edition, and the shop in its Android app', () => {
  vi.spyOn(AppHelper, 'isBresond').mockReturnValue(true);
  vi.spyOn(PlatformHelper, 'isAndroid').mockReturnValue(true);
  draw(everything);
  expect(labels()).not.toContain('Calendar');
  expect(labels()).not.toContain('ENROLL NOW');
});

it('has a title, but not over a banner', () => {
  draw(plain);
  expect(screen.getByText('Home')).toBeTruthy();
  draw(plain, { isBannerAvailable: true });
  expect(screen.getAllByText('Home')).toHaveLength(1);
});

it('gives its controls the ids that test tools know', () => {
  draw({});
  for (const number of ['1705503986063', '1705994282388', '1705993801973']) {
    expect(screen.getByTestId(`dashboard-home-screen-${number}-icon`)).toBeTruthy();
  }
});

it('tells screen readers how many notifications are unread', () => {
  draw(plain, {}, {}, 3);
  expect(labels()).toContain('Notifications (3)');
});
