import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { AccessibilityInfo } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { ApplicationSettingId } from '../../../core/settings/ids';
import { links } from '../../../platform/links';
import { RouteNames } from '../../../shell/RouteNames';
import { AppBrowserHelper } from '../../../ui/AppBrowserHelper';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { getBannerText } from './BannerPage';
import { BannerPager } from './BannerPager';
import { BannerView } from './BannerView';
import { type BannerAction, insertPath, openBanner } from './openBanner';

const navigation = fakeNavigation({ navigate: vi.fn(), isFocused: () => true });
const server = fakeServer();

beforeEach(() => {
  vi.clearAllMocks();
  signInWith({}, { userId: 7 });
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it.each([
  [{ text: 'wide', mobileText: 'narrow' }, 'narrow'],
  [{ text: 'wide', mobileText: '' }, 'wide'],
  [{ text: 'wide', localeSettings: { en: { mobileText: '' } } }, ''],
  [{ text: 'wide', localeSettings: { fr: { mobileText: 'large' } } }, 'wide'],
  [{}, ''],
])('the banner %j shows the text "%s"', (banner, text) => expect(getBannerText(banner)).toBe(text));

it.each<[BannerAction, string | undefined, object?]>([
  [{ moduleId: 5, url: 'u' }, RouteNames.MODULE_DETAILS_VIEW],
  [{ searchString: '', contentCollectionId: 3, url: 'u' }, RouteNames.CONTENT_COLLECTION_DETAIL],
  [{ url: 'u', mobileUrl: 'm' }, RouteNames.CUSTOM_WEB_URL_WITH_PARAMS_VIEW, { url: 'm' }],
  [{ url: 'u', mobileUrl: '' }, RouteNames.CUSTOM_WEB_URL_WITH_PARAMS_VIEW, { url: 'u' }],
  [{ mobileUrl: 'm' }, undefined],
])('the banner action %j opens %s', async (action, route, params) => {
  await openBanner(action, { navigation });
  expect(navigation.navigate.mock.calls[0]?.[0]).toBe(route);
  if (params) expect(navigation.navigate.mock.calls[0][1]).toEqual(params);
});

it('leaves mail to the system, with the person’s details', async () => {
  signInWith({}, { userId: 7, email: 'anna@acme.test' });
  const open = vi.spyOn(links, 'open').mockResolvedValue(true);
  await openBanner({ url: 'mailto:help@acme.test?cc={userEmail}' }, { navigation });
  expect(open.mock.calls).toEqual([['mailto:help@acme.test?cc=anna%40acme.test']]);
  expect(navigation.navigate).not.toHaveBeenCalled();
});

it('appends the page to the address of the live-events site, however that is encoded', async () => {
  const site = 'https://events.test';
  for (const next of ['https%3A%2F%2Fevents.test%2f', 'https%3A%2F%2Fevents.test%2F']) {
    for (const encoded of [next, next.toLowerCase()]) {
      const address = `https://sign.test/?next=${encoded}`;
      expect(insertPath(`${address}&key=1`, site, 'week/2')).toBe(`${address}week/2&key=1`);
    }
  }
  expect(insertPath('https://sign.test/', site, 'week/2')).toBe('https://sign.test/');

  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(false);
  const open = vi.spyOn(AppBrowserHelper, 'openUrl').mockResolvedValue();
  await openBanner({ url: ':liveevents/week' }, { navigation });
  expect(open).not.toHaveBeenCalled();
  server.answer('getLiveEventsUrl', '{"url":"https://sign.test/"}');
  await openBanner({ url: ':liveevents/week' }, { navigation });
  expect(open.mock.calls[0][0]).toBe('https://sign.test/');
});

it('opens a module in which the user is enrolled, and does nothing for a banner without a target', async () => {
  const banners = [
    { text: 'Learn knots', actionConfig: { moduleId: 5 } },
    { text: 'Just a picture', actionConfig: {} },
  ];
  const landingPage = { learnerLandingPage: { default: { banners } } };
  signInWith({ [ApplicationSettingId.LANDING_PAGE_WIDGET_CONFIGURATION]: landingPage }, { userId: 7 });
  server.answer('checkUserEnrollmentToModules', [
    { moduleId: 5, moduleType: 1, name: 'Knots', isEnrolled: true },
  ]);
  render(<BannerView navigation={navigation} />);
  await waitFor(() => expect(server.lines().at(-1)).toContain('checkUserEnrollmentToModules'));
  // Each page is rendered twice, because the pager keeps copies for its circle.
  fireEvent.click(screen.getAllByText('Just a picture')[0]);
  expect(navigation.navigate).not.toHaveBeenCalled();
  // Until the enrolments have loaded, a press opens the module's details instead.
  await waitFor(() => {
    fireEvent.click(screen.getAllByText('Learn knots')[0]);
    expect(navigation.navigate.mock.lastCall?.[0]).toBe(RouteNames.ACTIVITIES_VIEW);
  });
});

it('goes round without end, until the reader turns a page', () => {
  vi.useFakeTimers();
  const width = 390;
  for (const name of ['clientWidth', 'offsetWidth'] as const) {
    vi.spyOn(HTMLElement.prototype, name, 'get').mockReturnValue(width);
  }
  fireEvent(window, new Event('resize'));
  const moves: { left: number; behavior: string }[] = [];
  vi.spyOn(HTMLElement.prototype, 'scroll').mockImplementation((to) => moves.push(to as any));
  const { container } = render(<BannerPager count={3} timeout={5} renderPage={(index) => index} />);
  const dots = screen.getByRole('img');
  const row = container.querySelector('[dir] > *')!;
  const passBy = (...places: number[]) => {
    for (const place of places) {
      row.scrollLeft = place;
      fireEvent.scroll(row);
      act(() => vi.advanceTimersByTime(200));
    }
  };
  const pagesOf = (turns: number) =>
    Array.from({ length: turns }, () => {
      act(() => vi.advanceTimersByTime(5000));
      for (const { left, behavior } of moves.splice(0)) {
        // On sharp screens, a movement begins with less than a point.
        passBy(...(behavior === 'smooth' ? [row.scrollLeft + 0.4, left - width / 3] : []), left);
      }
      return dots.getAttribute('aria-label')?.[0];
    }).join('');
  expect(pagesOf(5)).toBe('23123');
  passBy(width * 2.5, width * 2);
  expect(pagesOf(3)).toBe('222');
});

it.each([
  ['stays while VoiceOver is on', true, 0],
  ['turns without it', false, 1],
])('on iPhones, the page %s', async (_, isOn, turns) => {
  vi.useFakeTimers();
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  vi.spyOn(AccessibilityInfo, 'isScreenReaderEnabled').mockResolvedValue(isOn);
  const scroll = vi.spyOn(HTMLElement.prototype, 'scroll').mockImplementation(() => {});
  render(<BannerPager count={3} timeout={5} renderPage={(index) => index} />);
  scroll.mockClear();
  await act(() => vi.advanceTimersByTimeAsync(5000));
  expect(scroll).toHaveBeenCalledTimes(turns);
});
