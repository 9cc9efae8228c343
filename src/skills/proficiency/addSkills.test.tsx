import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { queryClient } from '../../ui/lists/queryClient';
import { SkillFilter } from '../SkillFilter';
import { countByType, findSkillsToAdd } from './findSkillsToAdd';
import { MySkillAddListView } from './MySkillAddListView';

const server = fakeServer({ skillLearningServiceAPIUrl: 'https://learning.test/' });
const navigation = fakeNavigation({
  navigate: vi.fn(),
  setParams: vi.fn(),
  goBack: vi.fn(),
  isFocused: () => true,
});
const step = (name: string, params: object) => (
  <MySkillAddListView navigation={navigation} route={{ key: 'r', name, params }} />
);

beforeEach(() => signInWith({}, { userId: 7 }));
afterEach(() => {
  queryClient.clear();
  vi.clearAllMocks();
});

const skill = (skillId: number, name: string, programCategoryName: string, programName: string) => ({
  skillId,
  name,
  programCategoryName,
  programCategoryId: programCategoryName.length,
  programName,
});
const skills = [
  skill(1, 'Welding', 'Tools', 'Steel'),
  skill(2, 'Gluing', 'Tools', 'Wood'),
  skill(3, 'Well-being', 'Wellness', 'Steel'),
];

it.each([
  ['a type, in order', {}, ['Gluing', 'Welding']],
  ['a type without skills', { type: 'Taken' }, []],
  ['a search in every type', { searchText: 'WEL', sortBy: 'zToA' }, ['Well-being', 'Welding']],
  ['a filter in every type', { program: 'Steel' }, ['Welding', 'Well-being']],
  ['a filter within the type', { program: 'Steel', isFilteredWithinType: true }, ['Welding']],
  ['both', { program: 'Steel', searchText: 'being' }, ['Well-being']],
  ['a filter that nothing fits', { program: 'Wood', type: 'Wellness', isFilteredWithinType: true }, []],
])('finds %s', (_what, { program, ...query }: Record<string, any>, names) => {
  const filters = SkillFilter.getFilterCategoriesFromSkills(skills, true);
  for (const { options } of filters) {
    for (const option of options) option.isSelected = option.value === program;
  }
  const all = {
    skills,
    filters,
    type: 'Tools',
    searchText: '',
    sortBy: 'aToZ',
    isFilteredWithinType: false,
    ...query,
  };
  expect(findSkillsToAdd(all).found.map(({ name }) => name)).toEqual(names);
});

it('counts the search results of each type', () => {
  expect(countByType(skills, 'wel')).toEqual({ Tools: 1, Wellness: 1 });
  expect(countByType(skills, ' ')).toEqual({});
});

it('begins with the first type that has something to add', async () => {
  const drawing = { ...skill(4, 'Drawing', 'Art', 'Paper'), isEnrolled: true };
  render(step(RouteNames.MY_SKILL_ADD_LIST, { response: [drawing, ...skills] }));
  expect((await screen.findByRole('tab', { selected: true })).textContent).toBe('Tools');
});

it('adds the picked skills, and after a refusal only those that are still offered', async () => {
  const list = render(step(RouteNames.MY_SKILL_ADD_LIST_V2, { response: skills }));
  for (const id of [1, 2]) fireEvent.click(await screen.findByTestId(`skill-choose-${id}`));
  fireEvent.click(screen.getByRole('button', { name: 'Proceed (2)' }));
  const [name, params] = navigation.navigate.mock.calls[0];
  const chosen = render(step(name, params));
  const cards = () => within(chosen.container).queryAllByTestId(/^skill-to-add/);
  const confirm = within(chosen.container).getByTestId('add-skills-confirm');
  const MAP = 'mapSpecificSkillsToUser';
  expect(cards()).toHaveLength(2);

  server.answer('skills/explore', [{ ...skills[0], isEnrolled: true }, skills[1]]);
  server.answer(MAP, false);
  fireEvent.click(confirm);
  await waitFor(() => expect(cards()).toHaveLength(1));
  expect(server.bodyOf(MAP).skills).toEqual([{ skillId: 1 }, { skillId: 2 }]);
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
  expect(within(list.container).getByRole('button', { name: 'Proceed (1)' })).toBeTruthy();

  server.answer(MAP, true);
  fireEvent.click(confirm);
  await waitFor(() => expect(navigation.navigate.mock.lastCall?.[0]).toBe(RouteNames.HOME_VIEW));
  expect(server.bodyOf(MAP)).toEqual({
    skills: [{ skillId: 2 }],
    userContext: 2,
    isSelfEnrolled: true,
    enrollmentSource: 1,
  });
});

it('finds out that the skills were added although the reply got lost', async () => {
  render(step(RouteNames.MY_SKILL_ADD_LIST_V2, { response: skills }));
  fireEvent.click(await screen.findByTestId('skill-choose-1'));
  fireEvent.click(screen.getByTestId('add-skills-proceed'));
  const [name, params] = navigation.navigate.mock.calls[0];
  render(step(name, params));
  server.refuse('mapSpecificSkillsToUser');
  server.answer('skills/explore', skills.slice(1));
  fireEvent.click(screen.getByTestId('add-skills-confirm'));
  await waitFor(() => expect(navigation.navigate.mock.lastCall?.[0]).toBe(RouteNames.HOME_VIEW));
  expect(server.showSnackbar).not.toHaveBeenCalled();
});

it('doesn’t wait long to learn whether the skills were added, and keeps them for another try', async () => {
  render(step(RouteNames.MY_SKILL_ADD_LIST_V2, { response: skills }));
  fireEvent.click(await screen.findByTestId('skill-choose-1'));
  fireEvent.click(screen.getByTestId('add-skills-proceed'));
  const [name, params] = navigation.navigate.mock.calls[0];
  const chosen = within(render(step(name, params)).container);
  server.refuse('mapSpecificSkillsToUser');
  const settle = server.hold('skills/explore');
  vi.useFakeTimers({ shouldAdvanceTime: true });
  onTestFinished(() => void vi.useRealTimers());
  fireEvent.click(chosen.getByTestId('add-skills-confirm'));
  await waitFor(() => expect(server.lines().at(-1)).toContain('skills/explore'));
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
  await act(() => settle(skills.slice(1)));
  expect(chosen.getByTestId('skill-to-add-1')).toBeTruthy();
});

it('deselects skills in both steps, and goes back when none is left', async () => {
  const list = render(step(RouteNames.MY_SKILL_ADD_LIST, { response: skills }));
  fireEvent.click(await screen.findByTestId('skill-choose-1'));
  fireEvent.click(screen.getByTestId('add-skills-proceed'));
  const [name, params] = navigation.navigate.mock.calls[0];
  const chosen = render(step(name, params));
  fireEvent.click(within(chosen.container).getByTestId('skill-choose-1'));
  expect(navigation.goBack).toHaveBeenCalledTimes(1);
  expect(within(list.container).getByRole('button', { name: 'Proceed' })).toBeTruthy();
});
