import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { session } from '../../core/session/session';
import { ApplicationSettingId } from '../../core/settings/ids';
import { Skill } from '../../models/Skill';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { queryClient } from '../../ui/lists/queryClient';
import { readSkills } from './readSkills';
import { SkillPage } from './SkillPage';
import { SkillWidget } from './SkillWidget';
import { skillProgressText } from './skillProgressText';
import { skillSections } from './skillSections';

const server = fakeServer();

const signIn = (appEntitlements: object = {}) =>
  signInWith(
    { [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } },
    { userId: 7, isSelfServiceEnabled: () => true },
  );
const entry = (skillId: number, name: string, more: object = {}) => ({
  skillId,
  name,
  isSkill: false,
  ...more,
});
const navigation = fakeNavigation({
  navigate: vi.fn(),
  setParams: vi.fn(),
  isFocused: () => true,
});
const tab = { key: 't', name: RouteNames.SKILL_TAB_ITEM, params: {} };
const lastParams = () => Object.assign({}, ...navigation.setParams.mock.calls.map(([params]) => params));

beforeEach(() => signIn());
afterEach(() => {
  queryClient.clear();
  session.setSkillScores([]);
  vi.clearAllMocks();
});

it.each<[what: string, settings: object, choice: object, kept: number[]]>([
  ['by name', {}, {}, [3, 2, 1, 4]],
  ['without those of the library', { shouldExcludeKorvalSkills: true }, {}, [3, 1, 4]],
  ['of the learner’s choice', {}, { isSelfEnrolled: true }, [1]],
  ['without those of another widget', {}, { customTodoSkills: [2, 4] }, [3, 1]],
])('lists skills %s', (_what, settings, choice, kept) => {
  signIn(settings);
  const entries = [
    entry(1, 'beta', { isSelfEnrolled: true, korvalSkillId: 0 }),
    entry(2, 'alpha2', { korvalSkillId: 12 }),
    entry(3, 'Alpha'),
    entry(4, 'gamma'),
    entry(5, 'program', { isSkill: true }),
    { skillId: 6, name: 'unmarked' },
  ];
  expect(readSkills(entries, choice, []).map(({ skillId }) => skillId)).toEqual(kept);
});

it('prefers the separately loaded scores to those in the list', () => {
  const entries = [
    entry(1, 'a', { scores: { skillScore: 5 } }),
    entry(2, 'b', { scores: { skillScore: 6 } }),
  ];
  const scoresOf = (list: { skillId: number; skillScore: number }[]) =>
    readSkills(entries, {}, list).map(({ scores }) => scores.skillScore);
  expect(scoresOf([])).toEqual([5, 6]);
  expect(scoresOf([{ skillId: 2, skillScore: 70 }])).toEqual([undefined, 70]);
});

it('groups skills by program, in the order of the programs', () => {
  const skills = [
    { programName: 'Sales', programId: 7 },
    { programName: 'Data', programId: 3 },
    { programName: 'Sales', programId: 7 },
  ].map((record) => new Skill(record));
  expect(skillSections(skills).map(({ title, data }) => [title, data.length])).toEqual([
    ['Data', 1],
    ['Sales', 2],
  ]);
});

it.each([
  [{ modulesCount: 1 }, /^1 .* enrolled$/],
  [{ modulesCount: 3, completionPercentage: 10 }, /^3 .* enrolled$/],
  [{ modulesCount: 4, completionPercentage: 50 }, /^2 of 4 /],
  [{ explorableModulesCount: 5 }, /^No /],
])('describes the progress of %j', (record, text) => {
  signIn({ exploreEnabled: false });
  expect(skillProgressText(new Skill(record))).toMatch(text);
});

it('shows the first ten skills in the widget, but counts and opens all of them', async () => {
  const names = Array.from({ length: 12 }, (_, index) => entry(index + 1, `Skill ${index + 10}`));
  server.answer('', names);
  render(<SkillWidget navigation={navigation} route={tab} apiUrl="api/paid" />);
  expect(await screen.findByText('(12)')).toBeTruthy();
  await waitFor(() => expect(screen.getAllByText(/^Skill \d+$/)).toHaveLength(10));
  fireEvent.click(screen.getByText('View all'));
  expect(navigation.navigate).toHaveBeenCalledWith(
    RouteNames.MAXED_SINGLE_WIDGET_VIEW,
    expect.objectContaining({ key: 1, apiUrl: 'api/paid' }),
    expect.anything(),
  );
});

it('hides the widget while there are no skills, and shows it again with the first one', async () => {
  server.answer('', []);
  const { container } = render(<SkillWidget navigation={navigation} route={tab} />);
  const widget = container.firstElementChild as HTMLElement;
  await waitFor(() => expect(getComputedStyle(widget).display).toBe('none'));
  server.answer('', [entry(1, 'Welding')]);
  act(() => AppEvents.fire('refreshSkillList'));
  await screen.findByText('Welding');
  expect(getComputedStyle(widget).display).not.toBe('none');
});

it('offers a retry after a failed load', async () => {
  server.refuse('');
  render(<SkillPage navigation={navigation} route={tab} />);
  const retry = await screen.findByText('Try again');
  server.answer('', [entry(1, 'Welding')]);
  fireEvent.click(retry);
  await waitFor(() => expect(lastParams().count).toBe(1));
});

it('sets the count again when the tab is reopened with other parameters', async () => {
  server.answer('', [entry(1, 'Welding')]);
  const { rerender } = render(<SkillPage navigation={navigation} route={tab} />);
  await waitFor(() => expect(lastParams().count).toBe(1));
  rerender(<SkillPage navigation={navigation} route={{ ...tab, params: lastParams() }} />);
  navigation.setParams.mockClear();
  rerender(<SkillPage navigation={navigation} route={tab} />);
  expect(lastParams().count).toBe(1);
});

it('sends a learner without skills to choose some only once, and reloads afterwards', async () => {
  signIn({ exploreEnabled: true, isSkillLevelEnrollmentAvailable: true });
  server.answer('', []);
  render(<SkillPage navigation={navigation} route={tab} />);
  await waitFor(() => expect(navigation.navigate).toHaveBeenCalledTimes(1));
  // The list reloads, as after an enrolment.
  await act(async () => AppEvents.fire('refreshSkillList'));
  await waitFor(() => expect(server.lines()).toHaveLength(2));
  await screen.findByText(/skill/i);
  expect(navigation.navigate).toHaveBeenCalledTimes(1);
  const [name, { onUpdatingSkills }] = navigation.navigate.mock.calls[0];
  expect(name).toBe(RouteNames.SKILL_EXPLORE_VIEW);
  server.answer('', [entry(1, 'Welding')]);
  await act(onUpdatingSkills);
  await waitFor(() => expect(lastParams().count).toBe(1));
});
