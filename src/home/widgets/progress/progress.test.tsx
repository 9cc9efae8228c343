import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { layOut } from '../../../../test/layOut';
import { signInWith } from '../../../../test/signInWith';
import { AppEvents } from '../../../core/events/AppEvents';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { session } from '../../../core/session/session';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { ApplicationSettingId } from '../../../core/settings/ids';
import { clipboard } from '../../../platform/clipboard';
import { links } from '../../../platform/links';
import { navigationRef } from '../../../shell/navigation/navigationRef';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { queryClient } from '../../../ui/lists/queryClient';
import { clientScoreTile } from './clientScoreTile';
import { LearningDashboardWidget } from './LearningDashboardWidget';
import { _getQuarterOptionsForRadio } from './learningPeriods';
import { openScorecard } from './openScorecard';
import { RefreshCacheBanner } from './RefreshCacheBanner';
import { readTile } from './readTile';
import { countSkills } from './skillCounts';
import type { ProgressTile } from './tiles';

const server = fakeServer({
  analyticsDotNet5MicroServiceAPIUrl: 'https://analytics.test/',
  korvalFunctionsAPIUrl: 'https://functions.test/',
  metricsMicroServiceAPIUrl: 'https://metrics.test/',
});

const settings = {
  [ApplicationSettingId.SKILL_SCORE_CONFIGURATION]: { skillCategoryIds: { technical: 4 } },
  [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements: { buzzEnabled: false } },
  [ApplicationSettingId.LANDING_PAGE_WIDGET_CONFIGURATION]: {
    learnerLandingPage: {
      default: {
        widgets: [
          {
            componentId: 'learningProgressIndicator',
            isModuleAnalyticsEnabled: true,
            isCurrentUserRankEnabled: true,
          },
        ],
      },
    },
  },
};

const signIn = (more: Record<string, unknown> = {}) =>
  signInWith(settings, {
    userId: 7,
    isApiResponseCachingEnabled: () => true,
    getLeaderboardConfiguration: () => '',
    ...more,
  });

beforeEach(() => {
  vi.clearAllMocks();
  server.answer('getSkillsForLearner', []);
  server.answer('getModuleAnalyticsCountForLearner', { completedModules: 12, completionRatio: 40 });
  server.answer('getUserRankForLearner', 3);
  signIn();
});
afterEach(() => {
  vi.useRealTimers();
  queryClient.clear();
  vi.restoreAllMocks();
});

const none = {
  learningProgress: {},
  myKpiMetricSummaryItem: {},
  roleScore: 0,
  availableScoreCardTypes: [],
  walletBalance: 0,
};
const tile = (key: string, more: Partial<ProgressTile> = {}): ProgressTile => ({
  key,
  title: 'one',
  ...more,
});
const qualitative = {
  kpiScore: 'Good',
  metricName: 'Care',
  conditionMetaData: { metricOptionTargetId: [1] },
};

it.each([
  [tile('a'), { learningProgress: { a: 0 } }, ['0', 'one']],
  [tile('a', { hideWhenZero: true }), { learningProgress: { a: 0 } }, null],
  [tile('a'), {}, [null, 'one']],
  [tile('a', { isCount: true, count: 2, title_n: 'many' }), {}, ['2', 'many']],
  [tile('a', { isCount: true, count: 1, title_n: 'many' }), {}, ['1', 'one']],
  [
    tile('timeSpentInMinutes', { isTime: true }),
    { learningProgress: { timeSpentInMinutes: 90 } },
    ['1.5', 'one'],
  ],
  [tile('currentUserRank'), { learningProgress: { currentUserRank: 4, userRank: -1 } }, null],
  [tile('kpiMetrics'), {}, null],
  [tile('kpiMetrics'), { myKpiMetricSummaryItem: { metricScore: 150.7 } }, ['151', 'one']],
  [
    tile('kpiMetricsV2'),
    { myKpiMetricSummaryItem: { kpiScore: 12.345, metricName: 'Speed' } },
    ['12.3', 'Speed'],
  ],
  [tile('kpiMetricsV2'), { myKpiMetricSummaryItem: qualitative }, ['Good', 'Care']],
  [
    tile('kpiMetricsV2'),
    { myKpiMetricSummaryItem: { ...qualitative, conditionMetaData: '{"metricOptionTargetId":[1]}' } },
    ['Good', 'Care'],
  ],
  [tile('roleScore'), {}, null],
  [tile('viewScorecard'), { availableScoreCardTypes: [2] }, null],
  [tile('viewLapScorecard'), { availableScoreCardTypes: [2] }, [null, 'one']],
])('the tile %j with the data %j shows %j', (item, data, expected) => {
  const reading = readTile(item, { ...none, ...data });
  expect(reading && [reading.value, reading.title]).toEqual(expected);
});

it('counts skills by who chose them, and folders apart from both', () => {
  const scored = { programCategoryId: 4, korvalSkillId: 9, isSkill: true };
  const skills = [
    { ...scored, isSelfEnrolled: true },
    { ...scored, isSelfEnrolled: true },
    scored,
    { ...scored, korvalSkillId: null },
    { programCategoryId: 5, korvalSkillId: 9, isSkill: false },
  ];
  expect(countSkills(skills)).toEqual({ pulledSkillCount: 2, pushedSkillCount: 1, contentFolder: 1 });
});

it('shows an advisor one score and everybody else another', () => {
  const scores = { AdvisoryScore: 0, LQScore: 8 };
  expect(clientScoreTile(scores)).toMatchObject([{ key: 'lqScore', count: 8 }]);
  signIn({ organizationalMetaDataFields: [{ fieldId: 42, fieldValue: '13498' }] });
  expect(clientScoreTile(scores)).toEqual([]);
});

it.each([
  [true, true, undefined],
  [false, true, 'Link copied'],
  [false, false, 'This report isn’t available right now.'],
])('scorecard opened: %s, address copied: %s, message: %s', async (isOpened, isCopied, text) => {
  server.answer('GetBenchScorecardPdf', '"https://files.test/card.pdf"');
  vi.spyOn(links, 'open').mockResolvedValue(isOpened);
  vi.spyOn(links, 'canOpen').mockResolvedValue(isOpened);
  vi.spyOn(clipboard, 'copy').mockResolvedValue(isCopied);
  await openScorecard(1);
  expect(server.showSnackbar.mock.calls[0]?.[0].text).toBe(text);
});

it('does not open a late scorecard over the screen that somebody has gone to', async () => {
  const place = vi.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ key: 'home', name: 'home' });
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  const open = vi.spyOn(links, 'open').mockResolvedValue(true);
  server.answer('GetBenchScorecardPdf', '"https://files.test/card.pdf"');
  const opening = openScorecard(1);
  place.mockReturnValue({ key: 'chat', name: 'chat' });
  await opening;
  expect([open.mock.calls, server.showSnackbar.mock.calls]).toEqual([[], []]);
});

const show = () =>
  render(<LearningDashboardWidget navigation={fakeNavigation({ navigate: vi.fn() })} title="Progress" />);
const askedFor = (name: string) => server.sent.filter(({ url }) => url.includes(name));

async function choose(period: string) {
  fireEvent.click(screen.getByText('Filter'));
  fireEvent.click(await screen.findByText(period));
  fireEvent.click(screen.getByText('Apply'));
}

it('shows the numbers of the period that was chosen last, whichever reply comes first', async () => {
  show();
  await screen.findAllByText('12');
  const waiting: Record<string, (value: object) => void> = {};
  server.answer(
    'getModuleAnalyticsCountForLearner',
    ({ url }) =>
      new Promise((resolve) => {
        waiting[new URL(url).searchParams.get('fromTimePeriod') ? 'quarter' : 'all'] = resolve;
      }),
  );
  const [, quarter] = _getQuarterOptionsForRadio();
  await choose(quarter.label);
  await vi.waitFor(() => expect(waiting.quarter).toBeDefined());
  await choose('All Time');
  await vi.waitFor(() => expect(waiting.all).toBeDefined());
  await act(async () => waiting.all({ completedModules: 13 }));
  await act(async () => waiting.quarter({ completedModules: 2 }));
  expect(await screen.findAllByText('13')).toBeTruthy();
  expect(screen.queryByText('2')).toBeNull();
  // The chosen periods reloaded the learning statistics only.
  expect(askedFor('getUserRankForLearner')).toHaveLength(1);
});

/** Shows the tiles of somebody with a wallet, whose score comes when the returned function is called. */
async function showWithLateScore() {
  vi.spyOn(ApplicationSettingsHelper, 'canShowMetrics', 'get').mockReturnValue(true);
  vi.spyOn(ApplicationSettingsHelper, 'hasLearningWallet', 'get').mockReturnValue(true);
  signIn({ walletBalance: 25 });
  let answer = (_summary: object) => {};
  server.answer(
    'getMetricsSummary',
    () =>
      new Promise((resolve) => {
        answer = resolve;
      }),
  );
  show();
  await vi.waitFor(() => expect(askedFor('getMetricsSummary')).toHaveLength(1));
  return () => answer({ summaryItems: [] });
}

it('shows the wallet’s balance only once no late score can push it away any more', async () => {
  const sendScore = await showWithLateScore();
  expect(screen.queryByText('Wallet balance')).toBeNull();
  await act(async () => sendScore());
  expect(await screen.findByText('Wallet balance')).toBeTruthy();
});

it('does not hold the wallet’s balance back for long when the service with the scores stays silent', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  await showWithLateScore();
  expect(screen.queryByText('Wallet balance')).toBeNull();
  act(() => vi.advanceTimersByTime(15_000));
  expect(screen.getByText('Wallet balance')).toBeTruthy();
});

it('bypasses the server’s cache after a confirmed refresh', async () => {
  show();
  await screen.findAllByText('12');
  act(() => AppEvents.fire('onCacheRefreshClick'));
  await vi.waitFor(() => expect(askedFor('getUserRankForLearner')).toHaveLength(2));
  const [first, second] = askedFor('getModuleAnalytics');
  expect(first.headers['Korval-Cache-Control']).toBeUndefined();
  expect(second.headers['Korval-Cache-Control']).toBe('ignore-cache');
});

it('gives the notice about the age of the numbers the room it needs after the phone was turned', () => {
  const { container } = render(<RefreshCacheBanner />);
  const frame = container.firstElementChild as HTMLElement;
  for (const height of [43, 63]) {
    layOut(frame.firstElementChild, { height });
    expect(frame.style.height).toBe(`${height}px`);
  }
});

it('offers a retry when a statistic could not be loaded', async () => {
  const recover = server.refuse('getUserRankForLearner');
  show();
  const retry = await screen.findByRole('button', { name: 'Try again' });
  recover();
  fireEvent.click(retry);
  expect(await screen.findAllByText('3')).toBeTruthy();
});

it('keeps its numbers after an enrolment that has failed without a connection, and updates them with the next one', async () => {
  show();
  await screen.findAllByText('12');
  server.isOffline = true;
  act(() => session.setOnlineStatus(false));
  act(() => fireRefreshEvents('enrolled'));
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(screen.getAllByText('12')).toBeTruthy();
  server.isOffline = false;
  server.answer('getModuleAnalyticsCountForLearner', { completedModules: 13 });
  act(() => session.setOnlineStatus(true));
  expect(await screen.findAllByText('13')).toBeTruthy();
});
