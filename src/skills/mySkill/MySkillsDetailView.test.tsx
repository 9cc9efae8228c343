import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ApplicationSettingId } from '../../core/settings/ids';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { queryClient } from '../../ui/lists/queryClient';
import { PageInView } from '../../ui/useInView';
import { MySkillsDetailView } from './MySkillsDetailView';

const server = fakeServer({
  evaluationMicroServiceAPIUrl: 'https://levels.test/',
  lxpSkillServiceAPIUrl: 'https://skills.test/',
  skillLearningServiceAPIUrl: 'https://learning.test/',
});
const navigation = fakeNavigation({
  navigate: vi.fn(),
  goBack: vi.fn(),
  setOptions: vi.fn(),
  isFocused: () => true,
});
const page = (params: object = {}, isInView = true) => (
  <PageInView value={isInView}>
    <MySkillsDetailView
      navigation={navigation}
      route={{ key: 'r', name: 'r', params: { skillId: 14, ...params } }}
    />
  </PageInView>
);
const tabs = () => screen.getAllByRole('tab').map((tab) => tab.textContent);
const activeTab = () => screen.getByRole('tab', { selected: true }).textContent;
/** Whether each button is pressed: modules first, then content items. */
const chosenKinds = () =>
  screen.getAllByTestId('filter-button').map((button) => button.getAttribute('aria-pressed'));
const metrics = (modules: number, artifacts: number) => ({
  modules: { totalCount: modules, completedCount: 0 },
  artifacts: { totalCount: artifacts, completedCount: 0 },
});

beforeEach(() => {
  signInWith(
    { [ApplicationSettingId.SYSTEM_CONFIGURATION]: { clientProducts: ['lxpgrowth'] } },
    {
      userId: 7,
      isSelfServiceEnabled: () => true,
      allowOffline: () => false,
      isNLPSearchEnabled: () => true,
    },
  );
  server.answer('skillDetails/14', { skillId: 14, name: 'Welding', modulesCount: 3 });
  server.answer('artifacts/search', { results: [] });
  server.answer('nlpsearch', { results: [] });
});
afterEach(() => {
  queryClient.clear();
  vi.clearAllMocks();
});

it('shows what the learner is enrolled in, and starts with the content items on every return', async () => {
  server.answer('skillScores/14', metrics(2, 1));
  server.answer('artifacts/enrolled', { results: [] });
  server.answer('getSkillDetailsSummaryForLearner', []);
  const { rerender } = render(page());
  fireEvent.click(await screen.findByRole('tab', { name: 'My learning' }));
  expect(chosenKinds()).toEqual(['false', 'true']);
  fireEvent.click(screen.getAllByTestId('filter-button')[0]);
  expect(chosenKinds()).toEqual(['true', 'false']);

  for (const isInView of [false, true]) await act(async () => rerender(page({}, isInView)));
  await vi.waitFor(() => expect(chosenKinds()).toEqual(['false', 'true']));

  server.answer('skillScores/14', metrics(0, 0));
  for (const isInView of [false, true]) await act(async () => rerender(page({}, isInView)));
  await vi.waitFor(() => expect([tabs(), activeTab()]).toEqual([['Info', 'Explore'], 'Info']));
});

it('shows the skill even if its figures cannot be loaded', async () => {
  const giveBack = server.refuse('skillDetails/14');
  server.refuse('skillScores/14');
  render(page());
  const retry = await screen.findByRole('button', { name: 'Try again' });
  expect(server.lines().some((line) => line.includes('skillScores'))).toBe(false);
  giveBack();
  fireEvent.click(retry);
  await screen.findAllByRole('tab');
  expect(tabs()).toEqual(['Info', 'Explore']);
});

it('opens a skill without modules on the explore tab, and marks the next level', async () => {
  server.answer('skillDetails/14', { skillId: 14, name: 'Welding', modulesCount: 0 });
  server.answer('skillScores/14', metrics(0, 0));
  server.answer('skill-progress/14', { skillId: 14, currentProficiencyLevel: 1 });
  const levels = ['Novice', 'Emerging'].map((levelName, index) => ({
    level: index + 1,
    levelName,
    levelDescription: `This is ${levelName}`,
  }));
  server.answer('competency-levels', levels);
  render(page({ competencyLevel: 1 }));
  await screen.findByText(/See what else is on offer/);
  expect(activeTab()).toBe('Explore');
  fireEvent.click(screen.getByRole('tab', { name: 'Info' }));
  expect(await screen.findByText('This is Emerging')).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: 'Novice' }));
  expect(screen.getByText('This is Novice')).toBeTruthy();
  expect(screen.queryByText('This is Emerging')).toBeNull();
});

it('shows the levels of a skill even if one of them has no name', async () => {
  const proficiency = ['Novice', null].map((level, index) => ({ levelId: index + 1, level }));
  server.answer('skillDetails/14', { skillId: 14, name: 'Welding', modulesCount: 3, proficiency });
  server.answer('skillScores/14', metrics(0, 0));
  server.answer('skill-progress/14', { skillId: 14, currentProficiencyLevel: 1 });
  server.refuse('competency-levels');
  render(page({ competencyLevel: 1 }));
  expect(await screen.findByRole('button', { name: 'Novice' })).toBeTruthy();
});
