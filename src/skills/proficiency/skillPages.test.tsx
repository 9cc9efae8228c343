import { fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { ApplicationSettingId } from '../../core/settings/ids';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { queryClient } from '../../ui/lists/queryClient';
import { SkillAssessmentProvider } from '../SkillAssessmentProvider';
import { describeLevels } from './levelDescriptions';
import { MySkillExperienceView } from './MySkillExperienceView';
import { MySkillsDetailView } from './MySkillsDetailView';
import { ProficiencyPage } from './ProficiencyPage';
import { useProficiencyAssessments } from './useProficiencyAssessments';

vi.mock('@react-navigation/native', async (load) => ({
  ...(await load<object>()),
  useIsFocused: () => true,
}));

const server = fakeServer({
  lxpSkillServiceAPIUrl: 'https://skills.test/',
  skillLearningServiceAPIUrl: 'https://learning.test/',
});
const navigation = fakeNavigation({
  navigate: vi.fn(),
  setParams: vi.fn(),
  setOptions: vi.fn(),
  goBack: vi.fn(),
});
const DETAILS = 'skills/14/learner/details';
const SUMMARY = 'getSkillDetailsSummaryForLearner/14';

beforeEach(() => {
  signInWith(
    {},
    { userId: 7, allowOffline: () => false, isNLPSearchEnabled: () => true, isSPOCClient: () => false },
  );
  vi.spyOn(AppHelper, 'isExploreAvailable').mockReturnValue(true);
});
afterEach(() => {
  queryClient.clear();
  vi.clearAllMocks();
});

it.each([
  ['the organisation’s names', [{ levelId: 1, levelName: 'Apprentice' }], ['Apprentice', 'Unskilled']],
  ['the usual names', [], ['Novice', 'Unskilled']],
])('names the levels by %s', (_what, proficiencyScaleLevels, labels) => {
  const skill = { skillName: '', description: '', proficiencyScaleLevels };
  const proficiencyDescriptions = [{ levelId: 1, level: 'Apprentice', description: '', knowledge: '' }];
  expect(describeLevels({ ...skill, proficiencyDescriptions }).map(({ label }) => label)).toEqual(labels);
});

const details = {
  skillName: 'Welding',
  description: '',
  korvalSkillId: 5,
  proficiency: { current: 0 },
  learningMinutes: { completed: 300, target: 300 },
  skillAssessmentDetails: { assessmentId: 9 },
};

it('offers a way back and a retry, and reloads everything when the learner’s level has changed', async () => {
  const callback = vi.fn();
  const params = { skillId: 14, createSkillAssesment: vi.fn(), callback };
  const giveBack = server.refuse(DETAILS);
  render(<MySkillsDetailView navigation={navigation} route={{ key: 'r', name: 'r', params }} />);
  const retry = await screen.findByRole('button', { name: 'Try again' });
  fireEvent.click(screen.getByTestId('header-back'));
  expect([navigation.goBack, callback].map((call) => call.mock.calls.length)).toEqual([1, 1]);

  giveBack();
  server.answer(DETAILS, details);
  fireEvent.click(retry);
  expect((await screen.findByTestId('skill-level')).textContent).toBe('🏅 Unskilled');
  // The celebration is marked as shown, so that later visits skip it.
  const celebration = () => StorageHelper.getItemOrNull('keyIsCelebrationShown-14-9');
  await waitFor(async () => expect(await celebration()).toBe(true));
  const asked = (part: string) => server.lines().filter((line) => line.includes(part)).length;
  await waitFor(() => expect(asked('earningRecommendations')).toBe(2));
  server.answer(DETAILS, { ...details, korvalSkillId: 0, proficiency: { current: 1 } });
  AppEvents.fire('refreshSkillData');
  expect(await screen.findByText('🏅 Novice')).toBeTruthy();
  expect(asked(SUMMARY)).toBe(2);
});

it('begins another assessment at the level that the page shows', async () => {
  signInWith(
    { [ApplicationSettingId.SYSTEM_CONFIGURATION]: { clientProducts: ['lxpessentials'] } },
    { userId: 7 },
  );
  const skillAssessmentDetails = { assessmentId: 9, allowSelfEnrollment: true };
  const learningMinutes = { completed: 75, target: 300 };
  server.answer(DETAILS, {
    ...details,
    proficiency: { current: 3 },
    learningMinutes,
    skillAssessmentDetails,
  });
  server.answer('learners/assign', { assessmentType: SkillAssessmentProvider.ADAPTIVE_ASSESSMENT });
  const { result } = renderHook(() => useProficiencyAssessments(navigation));
  result.current.openSkill({ skillId: 14, skillName: 'Welding', currentProficiencyLevel: 1 });
  const [, params] = vi.mocked(navigation.navigate).mock.lastCall as any;
  render(<MySkillsDetailView navigation={navigation} route={{ key: 'r', name: 'r', params }} />);
  fireEvent.click(await screen.findByTestId('skill-progress-assessment'));
  await waitFor(() => expect(navigation.navigate).toHaveBeenCalledTimes(2));
  const [name, { skillData }] = vi.mocked(navigation.navigate).mock.lastCall as any;
  expect([name, skillData.currentProficiencyLevel]).toEqual([RouteNames.ADAPTIVE_ASSESSMENT_VIEW, 3]);
});

it('shows the skills of all categories if the organisation scores none of them', async () => {
  signInWith(
    { [ApplicationSettingId.SKILL_SCORE_CONFIGURATION]: { skillCategoryIds: { main: 9 } } },
    { userId: 7 },
  );
  server.answer('program-category/metrics', [{ programCategoryId: 4, programCategoryName: 'Crafts' }]);
  server.answer('learner/program-category', [{ skillId: 14, skillName: 'Welding' }]);
  render(<ProficiencyPage navigation={navigation} route={{ key: 'r', name: 'r' }} />);
  expect(await screen.findByText('Welding')).toBeTruthy();
});

const experience = () =>
  render(
    <MySkillExperienceView
      navigation={navigation}
      route={{ params: { skillId: 14 } }}
      variant="proficiency"
    />,
  );
const activeTab = () => screen.getByRole('tab', { selected: true }).textContent;
/** Whether each button is pressed: modules first, then content items. */
const chosenKinds = () =>
  screen.getAllByTestId('filter-button').map((button) => button.getAttribute('aria-pressed'));

it('shows the learner’s modules although all other requests fail', async () => {
  server.answer(SUMMARY, [{ moduleId: 1, moduleType: 1, name: 'Course' }]);
  experience();
  expect(await screen.findByText('Course')).toBeTruthy();
  expect(activeTab()).toBe('My learning');
  expect(chosenKinds()).toEqual(['true', 'false']);
  expect(screen.getByRole('button', { name: /^Sort/ })).toBeTruthy();
});

it('leads from an empty list of modules to the explore tab', async () => {
  const giveBack = server.refuse(SUMMARY);
  experience();
  fireEvent.click((await screen.findAllByTestId('filter-button'))[0]);
  const retry = await screen.findByRole('button', { name: 'Try again' });
  giveBack();
  server.answer(SUMMARY, []);
  fireEvent.click(retry);
  fireEvent.click(await screen.findByText(/here yet/));
  await waitFor(() => expect(activeTab()).toBe('Explore'));
});

it('opens the explore tab if the learner has no modules or content items', async () => {
  server.answer(SUMMARY, []);
  server.answer('artifacts/enrolled', { results: [] });
  server.answer('artifacts/search', { results: [] });
  server.answer('nlpsearch', { results: [] });
  experience();
  await screen.findByText(/See what else is on offer/);
  expect(screen.getAllByRole('tab')).toHaveLength(1);
});
