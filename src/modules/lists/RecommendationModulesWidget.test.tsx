import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { session } from '../../core/session/session';
import { ApplicationSettingId } from '../../core/settings/ids';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { queryClient } from '../../ui/lists/queryClient';
import { RecommendationModulesWidget } from './RecommendationModulesWidget';

const focus = vi.fn();
const navigation = fakeNavigation({
  navigate: vi.fn(),
  addListener: (_: string, handler: () => void) => {
    focus.mockImplementation(handler);
    return () => {};
  },
});

const server = fakeServer();

beforeEach(() => {
  vi.clearAllMocks();
  for (const check of ['rolebased', 'checkIfManagerHasLearnerContext']) server.answer(check, true);
  session.storeMoocProviders([]);
});
afterEach(() => {
  queryClient.clear();
  session.storeMoocProviders(null);
});

const recommend = (name: string) => ({
  learningItems: [{ id: 1 }],
  modules: [{ moduleId: 1, moduleType: 1, name }],
  artefacts: [],
});

function show(ids: number[], defaultCategory?: number) {
  const getRecommendedCategories = Object.fromEntries(ids.map((id) => [`c${id}`, { enabled: true, id }]));
  const appEntitlements = {
    getRecommendedCategories,
    dashboardConfig: { recommended: { enabled: true, defaultCategory } },
  };
  signInWith({ [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } }, { userId: 7 });
  render(<RecommendationModulesWidget navigation={navigation} />);
}
const press = async (text: string | RegExp) => void fireEvent.click(await screen.findByText(text));

it('shows nothing where recommendations are not set up', () => {
  show([]);
  expect(document.body.textContent).toBe('');
  expect(server.sent).toEqual([]);
});

it('offers only categories that apply to the learner, and shows the cards of the first one', async () => {
  server.answer('checkIfManagerHasLearnerContext', false);
  server.answer('getRecommendationBasedOnUserSkills', recommend('Knots'));
  show([4, 6, 7], 6);
  expect(await screen.findByText('Knots')).toBeTruthy();
  expect(screen.getAllByRole('radio').map((chip) => chip.textContent)).toEqual(['Trending in your skills']);
});

it('keeps the cards while others load for a new filter, and reloads when the learner comes back', async () => {
  server.answer('getRecommendationBasedOnUserSkills', recommend('Knots'));
  show([4], 4);
  await screen.findByText('Knots');
  server.answer('getRecommendationBasedOnUserSkills?enrollmentType=2', recommend('Ropes'));
  await press('Interest-based');
  expect(screen.getByText('Knots')).toBeTruthy();
  await screen.findByText('Ropes');

  act(() => focus());
  expect(screen.getByRole('progressbar')).toBeTruthy();
  await screen.findByText('Ropes');
  expect(server.lines().filter((line) => line.endsWith('=2'))).toHaveLength(2);
});

it('keeps its cards when the learner comes back without a connection, and reloads with the next one', async () => {
  server.answer('getRecommendationBasedOnUserSkills', recommend('Knots'));
  show([4], 4);
  await screen.findByText('Knots');
  server.isOffline = true;
  act(() => session.setOnlineStatus(false));
  act(() => focus());
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(screen.getByText('Knots')).toBeTruthy();
  server.isOffline = false;
  server.answer('getRecommendationBasedOnUserSkills', recommend('Ropes'));
  act(() => session.setOnlineStatus(true));
  await screen.findByText('Ropes');
});

it('shows the newest recommendations when the app comes back after a night', async () => {
  server.answer('getRecommendationBasedOnUserSkills', recommend('Knots'));
  show([4], 4);
  await screen.findByText('Knots');
  server.answer('getRecommendationBasedOnUserSkills', recommend('Ropes'));
  act(() => fireRefreshEvents('cameBackAfterLong'));
  await screen.findByText('Ropes');
});

it.each([
  ['the recommendations', [1], 1, 'getRecommendationBasedOnRecentSearch'],
  ['the check of the categories', [6], undefined, 'checkIfManagerHasLearnerContext'],
])('offers a retry after a failure of %s', async (_, ids, chosen, path) => {
  server.answer('getRecommendationBasedOnRecentSearch', recommend('Knots'));
  server.answer('getRecommendationBasedOnManagerContent', recommend('Knots'));
  const recover = server.refuse(path);
  show(ids, chosen);
  const retry = await screen.findByText('Try again');
  expect(screen.queryByRole('progressbar')).toBeNull();
  recover();
  fireEvent.click(retry);
  expect(await screen.findByText('Knots')).toBeTruthy();
});

it('opens the assessment that unlocks recommendations for the skill gap', async () => {
  server.answer('skill-gap', { learningItems: [], isSkillAssessmentTaken: false });
  show([8], 8);
  await press(/^Take .* assessment$/);
  expect(navigation.navigate.mock.calls[0].slice(0, 2)).toEqual([
    RouteNames.MAXED_SINGLE_WIDGET_VIEW,
    { key: 17 },
  ]);
});
