import { act, fireEvent, render, screen, within } from '@testing-library/react';
import { useEffect } from 'react';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { activityPlayer } from '../../../test/activityPlayer';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { session } from '../../core/session/session';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import type { AttachmentImageProps } from '../../media/viewers/AttachmentImage';
import { RouteNames } from '../../shell/RouteNames';
import { queryClient } from '../../ui/lists/queryClient';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { DocumentActivityView } from './DocumentActivityView';
import * as requests from './requests';

let missing: string[];
vi.mock('../../media/viewers/AttachmentImage', () => ({
  AttachmentImage({ attachment: { pageUrl = '' }, onSettled }: AttachmentImageProps) {
    // biome-ignore lint/correctness/useExhaustiveDependencies: a picture settles once
    useEffect(() => onSettled?.(!missing.includes(pageUrl)), []);
    return pageUrl;
  },
}));

const server = fakeServer();
const { calls, props } = activityPlayer();
const saved = () => server.sent.filter(({ url }) => url.includes('updateAnalytics')).map(({ body }) => body);

const details = (more: object = {}) => ({
  activityId: 7,
  activityName: 'Ropes',
  analyticsId: 1,
  convertedPagesInfo: ['a', 'b', 'c'].map((pageUrl) => ({ pageUrl, pageSize: { width: 9, height: 9 } })),
  usageAnalytics: [],
  ...more,
});

beforeEach(() => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  vi.clearAllMocks();
  signInWith({}, { userName: 'mila', allowOffline: () => false, clientSegment: 'Corporate' });
  missing = [];
  server.answer('updateAnalytics', {});
  server.answer('Details', details());
});
afterEach(() => {
  vi.useRealTimers();
  queryClient.clear();
});

const HEIGHT = 800;
beforeEach(() => {
  vi.spyOn(document.documentElement, 'clientHeight', 'get').mockReturnValue(HEIGHT);
  window.dispatchEvent(new Event('resize'));
});

const variants = ['en', 'fr'].map((contentLanguage, index) => ({ contentLanguage, activityId: 7 + index }));
const open = (more?: Partial<ActivityPlayerProps>) => render(<DocumentActivityView {...props(more)} />);

/** Happy DOM doesn't scroll by itself, so this sets the offset and fires the event. */
async function turnTo(page: number) {
  const scroller = screen.getByTestId('carousel-scroller');
  scroller.scrollTop = page * (HEIGHT - 10);
  fireEvent.scroll(scroller);
  await act(() => vi.advanceTimersByTimeAsync(1200));
}

it('completes once all pages were read and the learner presses the footer’s button', async () => {
  open();
  await screen.findByText('a');
  for (const page of [1, 2]) await turnTo(page);
  expect(screen.getByRole('progressbar', { hidden: true }).getAttribute('aria-valuenow')).toBe('100');
  fireEvent.click(screen.getByTestId('activity-next'));
  await vi.waitFor(() => expect(calls.onNext).toHaveBeenCalledTimes(1));
  expect(calls.onUpdateActivityConsumed).toHaveBeenCalledWith(7, 7, 7);
  expect(saved()).toHaveLength(1);
  expect(JSON.parse(saved()[0].metaData).every((time: number) => time > 0)).toBe(true);
});

it.each([
  ['although one picture could not be loaded', ['b'], true, 1, 0],
  ['only if enough could be seen, and says so', ['b', 'c'], true, 0, 1],
  ['only once, and says nothing if another language was completed before', ['b', 'c'], false, 0, 0],
])('completes a document %s', async (_, absent, isToComplete, completions, notices) => {
  missing = absent;
  open({ isToComplete });
  await screen.findByText('a');
  for (const page of [1, 2]) await turnTo(page);
  fireEvent.click(screen.getByTestId('activity-next'));
  await vi.waitFor(() => expect(calls.onNext).toHaveBeenCalledTimes(1));
  expect(calls.onUpdateActivityConsumed).toHaveBeenCalledTimes(completions);
  expect(server.showSnackbar).toHaveBeenCalledTimes(notices);
  expect(JSON.parse(saved()[0].metaData)[1]).toBe(0);
});

it('waits for new details if it is opened again while its last screen is still there', async () => {
  open();
  await screen.findByText('a');
  server.answer('Details', details({ analyticsId: 2 }));
  const again = within(open().container);
  expect(again.queryByText('a')).toBeNull();
  await again.findByText('a');
  expect(screen.getAllByText('a')).toHaveLength(2);
});

it('goes back without completing the document when the server refused the save', async () => {
  const keep = vi.spyOn(requests, 'keepVisit').mockResolvedValue();
  server.refuse('updateAnalytics');
  const { unmount } = open();
  await screen.findByText('a');
  for (const page of [1, 2]) await turnTo(page);
  fireEvent.click(screen.getByTestId('activity-next'));
  await vi.waitFor(() => expect(server.showAlert).toHaveBeenCalledTimes(1));
  act(() => server.showAlert.mock.calls[0][0].buttons[1].onPress());
  expect([calls.onBack, calls.onNext].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
  expect(calls.onUpdateActivityConsumed).not.toHaveBeenCalled();
  unmount();
  expect(keep.mock.calls.map(([, , isComplete]) => isComplete)).toEqual([false]);
});

it.each([
  ['where the learner stopped', '[900,700,0]', [false, true, false]],
  ['at the last page if only the button is left to press', '[900,700,800]', [false, false, true]],
])('opens %s, and completes nothing by itself', async (_, earlier, expected) => {
  server.answer('Details', details({ usageAnalytics: [earlier, ''] }));
  open();
  await screen.findByText('b');
  await act(() => vi.advanceTimersByTimeAsync(1200));
  fireEvent.click(screen.getByTestId('activity-back'));
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
  expect(JSON.parse(saved()[0].metaData).map((time: number) => time > 0)).toEqual(expected);
  expect(calls.onUpdateActivityConsumed).not.toHaveBeenCalled();
});

describe('with usage in the queue', () => {
  const queueUsage = (activityId: number) => {
    const { KEY, IV } = session.EncryptionConstants;
    return OfflineHelper.persistAnalyticsData({
      activityType: 1,
      activityId,
      serviceUrl: 'https://api.test/api/activity/updateAnalytics',
      userName: 'mila',
      dataToSave: JSON.stringify({ analyticsMeta: StorageHelper.getEncryptedValue(KEY, IV, 'false+1') }),
    });
  };
  beforeEach(() => {
    const user = { userName: 'mila', dbPointer: 'acme', clientSegment: 'Corporate' };
    signInWith({}, { ...user, allowOffline: () => true });
    session.storeUserToken('token');
  });

  it('opens where the learner stopped, also if that visit’s save had no answer', async () => {
    await queueUsage(7);
    server.answer('updateAnalytics', () => {
      server.answer('Details', details({ usageAnalytics: ['[900,700,0]'] }));
      return {};
    });
    open();
    await screen.findByText('b');
    expect(screen.getByText('67%')).toBeTruthy();
  });

  it('opens at once while the server doesn’t answer the usage of another activity', async () => {
    await queueUsage(40);
    server.hold('/40/');
    open();
    await screen.findByText('a');
    expect(server.lines()).toEqual([expect.stringContaining('Details/7/')]);
  });
});

it('reports that a document could not be loaded, and goes back', async () => {
  server.refuse('Details');
  open();
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
  expect(saved()).toEqual([]);
});

it('asks for the language before it loads anything, and saves the visit when the language changes', async () => {
  vi.spyOn(ApplicationSettingsHelper, 'getContentLanguages', 'get').mockReturnValue(['en', 'fr']);
  open({
    activityVariantsInfo: variants as any,
    contentLanguageOfPreferredActivityOfAVariant: 'fr',
    activityId: 8,
  });
  expect(calls.onAnyActivityOpened).toHaveBeenCalledTimes(1);
  await screen.findByTestId('activity-language-apply');
  // Following a notification to this same activity closes the language box, which then has to open again.
  act(() => void AppEvents.fire('screen:makeRoom'));
  await vi.waitFor(() => expect(screen.queryByTestId('activity-language-apply')).toBeNull());
  act(() => void AppEvents.fire('notice:followed', RouteNames.REVAMP_ACTIVITY_VIEW));
  fireEvent.click(await screen.findByTestId('activity-language-apply'));
  expect(screen.queryByTestId('activity-language-cancel')).toBeNull();
  await screen.findByText('a');
  expect(server.sent[0].path).toContain('getDocumentActivityDetails/8/');

  server.answer('Details', details({ analyticsId: 2 }));
  fireEvent.click(screen.getByTestId('1706001365521'));
  fireEvent.click(await screen.findByText('English (UK)'));
  fireEvent.click(screen.getByTestId('activity-language-apply'));
  await vi.waitFor(() => expect(saved()).toMatchObject([{ analyticsId: 1, closingActivity: true }]));
  expect(calls.onChangeLanguage.mock.calls).toEqual([
    [8, 'fr'],
    [7, 'en'],
  ]);
});
