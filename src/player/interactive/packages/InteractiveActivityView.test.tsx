import { act, fireEvent, render, screen } from '@testing-library/react';
import { useImperativeHandle } from 'react';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { activityPlayer } from '../../../../test/activityPlayer';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { appState } from '../../../platform/appState';
import type { WebViewProps } from '../../../platform/webView';
import { queryClient } from '../../../ui/lists/queryClient';
import type { ActivityPlayerProps } from '../../ActivityPlayerProps';
import { noteUsage } from '../../analytics/usageUnderWay';
import { InteractiveActivityView } from './InteractiveActivityView';

const shown = vi.hoisted(() => ({ page: {} as WebViewProps, scripts: [] as string[] }));
vi.mock('../../../platform/webView', () => ({
  WebView(page: WebViewProps) {
    shown.page = page;
    useImperativeHandle(page.ref, () => ({
      injectJavaScript: (script) => shown.scripts.push(script),
      goBack() {},
      reload() {},
    }));
    return null;
  },
}));

const server = fakeServer();
const { calls, props } = activityPlayer();
const saved = () =>
  server.sent
    .filter(({ url }) => url.includes('updateAnalytics'))
    .map(({ headers, body }) => [atob(headers.authToken), JSON.parse(body.metaData).cmi.location]);

const BEFORE = '{"cmi":{"location":"2","completion_status":"incomplete"}}';
const serve = (...usageAnalytics: string[]) =>
  server.answer('getDocumentActivityDetails/7/', {
    activityName: 'Lock it',
    convertedPagesInfo: [{ pageUrl: 'https://x.org/start' }],
    isScrom: true,
    usageAnalytics,
    analyticsId: 1,
  });

beforeEach(() => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  shown.scripts = [];
  const user = { userName: 'mila', allowOffline: () => false, clientSegment: 'Corporate' };
  signInWith({}, user);
  server.answer('updateAnalytics', {});
  serve(BEFORE);
});
afterEach(() => {
  vi.useRealTimers();
  queryClient.clear();
});

const openPackage = async (more: Partial<ActivityPlayerProps> = {}) => {
  const user: any = { userName: 'mila', firstName: 'Mila', lastName: 'Andersen' };
  const view = render(<InteractiveActivityView {...props({ user, ...more })} />);
  await screen.findByText('Lock it');
  return view;
};
const say = (message: object, url = 'https://x.org/') =>
  act(() => shown.page.onMessage?.({ data: encodeURIComponent(JSON.stringify(message)), url }));
const progress = (location: string, completion_status: string, raw: string) => ({
  type: 'korval_scromupdate',
  studentData: { data: { cmi: { location, completion_status, score: { raw } } } },
});
const canComplete = () => screen.getByTestId('activity-next').getAttribute('aria-disabled') !== 'true';

it('continues where the last visit ended, and lets the learner complete it after the last step', async () => {
  await openPackage();
  say({ type: 'korval_scromInit' });
  expect(shown.scripts.join()).toContain('\\"location\\":\\"2\\"');
  say(progress('3', 'incomplete', '50'));
  expect([canComplete(), saved()]).toEqual([false, []]);
  say(progress('4', 'completed', '100'), 'https://elsewhere.org/');
  expect(canComplete()).toBe(false);
  say(progress('4', 'completed', '100'));
  expect(canComplete()).toBe(true);
  await vi.waitFor(() => expect(saved()).toEqual([['false', '4']]));
  say({ type: 'korval_scromClose' });
  await act(() => vi.advanceTimersByTimeAsync(1500));
  expect(calls.onBack).not.toHaveBeenCalled();
  fireEvent.click(screen.getByTestId('activity-next'));
  await vi.waitFor(() => expect(calls.onNext).toHaveBeenCalledTimes(1));
  expect(saved().at(-1)).toEqual(['true', '4']);
});

it('counts as completed only once the server has saved the content’s data', async () => {
  server.refuse('updateAnalytics');
  await openPackage();
  say(progress('4', 'completed', '100'));
  await vi.waitFor(() => expect(saved()).toHaveLength(1));
  await act(() => vi.advanceTimersByTimeAsync(100));
  expect(calls.onUpdateActivityConsumed).not.toHaveBeenCalled();
  server.answer('updateAnalytics', {});
  say(progress('4', 'completed', '100'));
  await vi.waitFor(() => expect(calls.onUpdateActivityConsumed).toHaveBeenCalledTimes(1));
});

it('returns to the list if the content closes before its end', async () => {
  await openPackage();
  say(progress('3', 'incomplete', '50'));
  say({ type: 'korval_scromClose' });
  await act(() => vi.advanceTimersByTimeAsync(1500));
  expect(calls.onBack).toHaveBeenCalledTimes(1);
  expect([saved(), calls.onUpdateActivityConsumed.mock.calls]).toEqual([[['false', '3']], []]);
});

describe('opened again at once, while the server is late', () => {
  const visit = async (...locations: string[]) => {
    const { unmount } = await openPackage();
    for (const location of locations) {
      say(progress(location, 'completed', location));
      await act(() => vi.advanceTimersByTimeAsync(100));
    }
    fireEvent.click(screen.getByTestId('activity-back'));
    await act(() => vi.advanceTimersByTimeAsync(100));
    unmount();
    queryClient.clear();
  };
  const openAgain = async (more?: Partial<ActivityPlayerProps>) => {
    shown.scripts = [];
    await openPackage(more);
    say({ type: 'korval_scromInit' });
    return shown.scripts.join().match(/location\\":\\"(\w+)/)?.[1];
  };
  const ofFirstSave =
    '{"cmi": {"score": {"raw": "3"}, "learner_name": "Mila Andersen", "learner_id": "mila", "completion_status": "completed", "location": "3"}}';
  const ofOtherDevice = '{"cmi":{"location":"9"}}';

  it.each([
    ['what was there before the visit', [BEFORE], {}, '4'],
    ['that and an empty record of the visit', [BEFORE, '{}'], {}, '4'],
    ['the visit’s first save, written anew', [BEFORE, ofFirstSave], {}, '4'],
    ['a newer visit on another device', [BEFORE, ofOtherDevice], {}, '9'],
    ['a partner’s course of the same id', [BEFORE], { isHostedModule: true }, '2'],
  ])('it takes %s for what it is', async (_, held, more, expected) => {
    await visit('3', '4');
    serve(...held);
    expect(await openAgain(more)).toBe(expected);
  });

  it('goes on from the newest of several visits', async () => {
    await visit('3');
    await visit('2', '5');
    expect(await openAgain()).toBe('5');
  });

  it('goes on from a visit whose usage has been under way for nearly a minute', async () => {
    const request = Promise.withResolvers();
    noteUsage(7, request.promise);
    await visit('4');
    vi.advanceTimersByTime(50_000);
    expect(await openAgain()).toBe('4');
    request.reject();
  });

  it('forgets what the server has refused', async () => {
    const { unmount } = await openPackage();
    server.refuse('updateAnalytics');
    say(progress('4', 'completed', '100'));
    await act(() => vi.advanceTimersByTimeAsync(100));
    unmount();
    queryClient.clear();
    expect(await openAgain()).toBe('2');
  });

  it('stays completed', async () => {
    const { unmount } = await openPackage();
    say(progress('4', 'completed', '100'));
    fireEvent.click(screen.getByTestId('activity-next'));
    await vi.waitFor(() => expect(calls.onNext).toHaveBeenCalledTimes(1));
    unmount();
    queryClient.clear();
    await openAgain();
    fireEvent.click(screen.getByTestId('activity-next'));
    await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
    expect(calls.onNext).toHaveBeenCalledTimes(1);
  });
});

it.each([
  [30, 20, 0],
  [30, 40, 1],
  [0, 1, 1],
])(
  'with %i seconds allowed, %i seconds away from the app close it %i times',
  async (allowed, away, expected) => {
    let tell = (_: string) => {};
    vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
      const before = tell;
      tell = (state) => {
        before(state);
        listener(state);
      };
      return () => {};
    });
    vi.spyOn(ApplicationSettingsHelper, 'getInteractiveTabSwitchThreshold', 'get').mockReturnValue(allowed);
    await openPackage();
    act(() => tell('background'));
    // Phones stop an app's timers in the background, so only the clock moves on here.
    vi.setSystemTime(Date.now() + away * 1000);
    act(() => tell('active'));
    await act(() => vi.advanceTimersByTimeAsync(500));
    expect(calls.onBack).toHaveBeenCalledTimes(expected);
  },
);
