import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { provideNotices } from '../../core/notices';
import { session } from '../../core/session/session';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { queryClient } from '../../ui/lists/queryClient';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { DocumentActivityView } from './DocumentActivityView';

vi.mock('../../media/viewers/AttachmentImage', () => ({
  AttachmentImage: ({ attachment }: { attachment: { pageUrl: string } }) => attachment.pageUrl,
}));

const notices = { showAlert: vi.fn(), showSnackbar: vi.fn() };
const calls = {
  onBack: vi.fn(),
  onNext: vi.fn(),
  onAnyActivityOpened: vi.fn(),
  onChangeLanguage: vi.fn(),
  onUpdateActivityConsumed: vi.fn(),
};
const server = vi.fn();
const saved = () =>
  server.mock.calls
    .filter(([url]) => url.includes('updateAnalytics'))
    .map(([, { body }]) => JSON.parse(body));

const details = (more: object = {}) => ({
  activityId: 7,
  activityName: 'Ropes',
  analyticsId: 1,
  convertedPagesInfo: ['a', 'b', 'c'].map((pageUrl) => ({ pageUrl, pageSize: { width: 9, height: 9 } })),
  usageAnalytics: [],
  ...more,
});
let reply: object | null;

beforeEach(() => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  vi.clearAllMocks();
  provideNotices(notices);
  signInWith({}, { userName: 'mila', allowOffline: () => false, clientSegment: 'Corporate' });
  session.setApiUrl({ apiUrl: 'https://api.test/' });
  session.setOnlineStatus(true);
  reply = details();
  server.mockImplementation(async (url: string) =>
    url.includes('Details')
      ? new Response(reply && JSON.stringify(reply), { status: reply ? 200 : 500 })
      : new Response('{}'),
  );
  vi.stubGlobal('fetch', server);
});
afterEach(() => {
  vi.useRealTimers();
  queryClient.clear();
  provideNotices(null);
});

const HEIGHT = 800;
beforeEach(() => {
  vi.spyOn(document.documentElement, 'clientHeight', 'get').mockReturnValue(HEIGHT);
  window.dispatchEvent(new Event('resize'));
});

const variants = ['en', 'fr'].map((contentLanguage, index) => ({ contentLanguage, activityId: 7 + index }));
const open = (more: Partial<ActivityPlayerProps> = {}) =>
  render(
    <DocumentActivityView
      {...({
        ...calls,
        activityId: 7,
        displayedActivityId: 7,
        moduleId: 4,
        isHostedModule: false,
        activityVariantsInfo: [],
        contentLanguageOfPreferredActivityOfAVariant: 'en',
        canShowFooterNavigation: true,
        currentActivityIndex: 0,
        totalNoOfActivities: 2,
        earlyWarningModalRef: { current: null },
        infoIconModalRef: { current: null },
        shouldShowEarlyCompletionWarning: () => false,
        fetchStatusAndShowInfoIcon: vi.fn(),
        setAnalyticsTracker: vi.fn(),
        ...more,
      } as unknown as ActivityPlayerProps)}
    />,
  );

/** Happy DOM has no scrolling of its own. */
async function turnTo(page: number) {
  const scroller = screen.getByTestId('carousel-scroller');
  scroller.scrollTop = page * (HEIGHT - 10);
  fireEvent.scroll(scroller);
  await act(() => vi.advanceTimersByTimeAsync(1200));
}

it('completes once all pages were read and the learner goes on', async () => {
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
  ['where the learner stopped', '[900,700,0]', [false, true, false]],
  ['at the button that is left to press', '[900,700,800]', [false, false, true]],
])('opens %s, and completes nothing by itself', async (_, earlier, expected) => {
  reply = details({ usageAnalytics: [earlier, ''] });
  open();
  await screen.findByText('b');
  await act(() => vi.advanceTimersByTimeAsync(1200));
  fireEvent.click(screen.getByTestId('activity-back'));
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
  expect(JSON.parse(saved()[0].metaData).map((time: number) => time > 0)).toEqual(expected);
  expect(calls.onUpdateActivityConsumed).not.toHaveBeenCalled();
});

it('says that a document does not open, and goes back', async () => {
  reply = null;
  open();
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
  expect(notices.showSnackbar).toHaveBeenCalledTimes(1);
  expect(saved()).toEqual([]);
});

it('asks for the language before anything is loaded, and saves the old one when it changes', async () => {
  vi.spyOn(ApplicationSettingsHelper, 'getContentLanguages', 'get').mockReturnValue(['en', 'fr']);
  open({
    activityVariantsInfo: variants as any,
    contentLanguageOfPreferredActivityOfAVariant: 'fr',
    activityId: 8,
  });
  expect(calls.onAnyActivityOpened).toHaveBeenCalledTimes(1);
  fireEvent.click(await screen.findByTestId('activity-language-apply'));
  expect(screen.queryByTestId('activity-language-cancel')).toBeNull();
  await screen.findByText('a');
  expect(server.mock.calls[0][0]).toContain('getDocumentActivityDetails/8/');

  reply = details({ analyticsId: 2 });
  fireEvent.click(screen.getByTestId('1706001365521'));
  fireEvent.click(await screen.findByText('English (UK)'));
  fireEvent.click(screen.getByTestId('activity-language-apply'));
  await vi.waitFor(() => expect(saved()).toMatchObject([{ analyticsId: 1, closingActivity: true }]));
  expect(calls.onChangeLanguage.mock.calls).toEqual([
    [8, 'fr'],
    [7, 'en'],
  ]);
});
