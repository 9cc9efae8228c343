import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { activityPlayer } from '../../../../test/activityPlayer';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { deviceInfo } from '../../../platform/device';
import { links } from '../../../platform/links';
import type { WebViewProps } from '../../../platform/webView';
import { queryClient } from '../../../ui/lists/queryClient';
import { WebLinkActivityView } from './WebLinkActivityView';

const shown = vi.hoisted(() => ({ page: {} as WebViewProps }));
vi.mock('../../../platform/webView', () => ({
  WebView(page: WebViewProps) {
    shown.page = page;
    return null;
  },
}));

const server = fakeServer();
const { calls, props } = activityPlayer();
const saved = () =>
  server.sent
    .filter(({ url }) => url.includes('updateAnalytics'))
    .map(({ headers, body }) => [atob(headers.authToken), body.closingActivity]);

beforeEach(() => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const user = { userName: 'mila', firstName: 'Mila', allowOffline: () => false, clientSegment: 'Corporate' };
  signInWith({}, user);
  server.answer('updateAnalytics', {});
  server.answer('getActivityById/7/', {
    name: 'Kits',
    metaInformation: '{"url":"https://api.test/?for={firstName}"}',
    isCompleted: false,
    analyticsId: 1,
  });
});
afterEach(() => {
  vi.useRealTimers();
  queryClient.clear();
});

const scrollTo = (offset: number) =>
  act(() => {
    const data = JSON.stringify({ type: 'korval:page-scroll', offset, height: 800, contentHeight: 2000 });
    shown.page.onMessage?.({ data, url: 'https://elsewhere.org/' });
  });
const openLink = async () => {
  const view = render(<WebLinkActivityView {...props({ user: { firstName: 'Mila' } as any })} />);
  await screen.findByText('Kits');
  return view;
};
const next = () => screen.getByTestId('activity-next');
const isShown = (element: HTMLElement) => !element.closest('[inert]');

it('can be completed at the end of its page, and goes on once that is saved', async () => {
  await openLink();
  expect(shown.page.source).toEqual({ uri: 'https://api.test/?for=Mila' });
  const places = [0, 600, 1160, 900].map((offset) => {
    scrollTo(offset);
    return [isShown(next()), isShown(screen.getByTestId('activity-back'))];
  });
  expect(places).toEqual([
    [false, true],
    [false, false],
    [true, false],
    [false, true],
  ]);
  scrollTo(1200);
  fireEvent.click(next());
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(calls.onNext).not.toHaveBeenCalled();
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(calls.onNext).toHaveBeenCalledTimes(1);
  expect(calls.onUpdateActivityConsumed).toHaveBeenCalledWith(7, 7, 7);
  expect(saved()).toEqual([['true', true]]);
});

it('is not completed if the server refuses the save', async () => {
  server.refuse('updateAnalytics');
  const { unmount } = await openLink();
  scrollTo(1200);
  fireEvent.click(next());
  await vi.waitFor(() => expect(server.showAlert).toHaveBeenCalledTimes(1));
  act(() => server.showAlert.mock.calls[0][0].buttons[1].onPress());
  unmount();
  expect(calls.onBack).toHaveBeenCalledTimes(1);
  expect([calls.onNext, calls.onUpdateActivityConsumed].flatMap(({ mock }) => mock.calls)).toEqual([]);
});

it.each([
  ['an iPhone', 'http://x.org/', true],
  ['an iPhone', 'https://x.org/a.pdf', false],
  ['an Android phone', 'https://x.org/a.DOCX?v=1.2', true],
  ['an Android phone', 'https://x.org/a.html', false],
  ['a phone’s browser', 'https://api.test/a.PDF?v=1.2', true],
  ['a phone’s browser', 'https://api.test/a.docx', false],
  ['a phone’s browser', 'https://x.org/', true],
])('on %s, opens %s outside the app if it can’t be shown there: %s', async (device, url, isOutside) => {
  const { isBrowser, platform } = deviceInfo;
  Object.assign(deviceInfo, {
    isBrowser: device === 'a phone’s browser',
    platform: device === 'an iPhone' ? 'ios' : 'android',
  });
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  server.answer('getActivityById/7/', { name: 'Kits', metaInformation: JSON.stringify({ url }) });
  await openLink();
  expect(screen.queryByTestId('activity-launch') !== null).toBe(isOutside);
  Object.assign(deviceInfo, { isBrowser, platform });
  vi.unstubAllGlobals();
});

it('opens a PDF that an iPhone’s page leads to outside the app, once, and goes back to that page', async () => {
  const { isBrowser, platform } = deviceInfo;
  Object.assign(deviceInfo, { isBrowser: false, platform: 'ios' });
  const open = vi.spyOn(links, 'open').mockResolvedValue(true);
  await openLink();
  const view = { goBack: vi.fn() };
  Object.assign(shown.page.ref!, { current: view });
  const place = { url: 'https://x.org/a.pdf', title: '', isLoading: false };
  act(() => shown.page.onPlaceChange?.({ ...place, canGoBack: false }));
  act(() => shown.page.onLoadEnd?.(place));
  act(() => shown.page.onPlaceChange?.({ ...place, canGoBack: true }));
  expect(open.mock.calls).toEqual([[place.url]]);
  expect(view.goBack).toHaveBeenCalledTimes(1);
  Object.assign(deviceInfo, { isBrowser, platform });
});

it('counts the time in the browser if the organisation’s links open there', async () => {
  vi.spyOn(ApplicationSettingsHelper, 'openWebLinksInTabs', 'get').mockReturnValue(true);
  vi.spyOn(window, 'open').mockReturnValue(null);
  await openLink();
  fireEvent.click(next());
  expect(saved()).toEqual([]);
  fireEvent.click(screen.getByTestId('activity-launch'));
  await act(() => vi.advanceTimersByTimeAsync(5000));
  fireEvent.click(next());
  await act(() => vi.advanceTimersByTimeAsync(2000));
  expect(calls.onNext).toHaveBeenCalledTimes(1);
  expect(server.bodyOf('updateAnalytics').actualTimeSpent).toBeGreaterThanOrEqual(5000);
});
