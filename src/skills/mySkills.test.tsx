import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { AppEvents } from '../core/events/AppEvents';
import { ApplicationSettingId } from '../core/settings/ids';
import { RouteNames } from '../shell/RouteNames';
import { Snackbar } from '../ui/dialogs/Snackbar';
import { fakeNavigation } from '../ui/gallery/fakeNavigation';
import { queryClient } from '../ui/lists/queryClient';
import { MySkillsModulesWidget } from './MySkillsModulesWidget';

const server = fakeServer({
  lxpSkillServiceAPIUrl: 'https://skills.test/',
  skillLearningServiceAPIUrl: 'https://learning.test/',
});
const navigation = fakeNavigation({ navigate: vi.fn(), setParams: vi.fn() });
const route = { key: 'r', name: RouteNames.MAXED_SINGLE_WIDGET_VIEW, params: {} };
const show = (horizontal: boolean) =>
  render(<MySkillsModulesWidget horizontal={horizontal} navigation={navigation} route={route} />);
const signIn = (...clientProducts: string[]) =>
  signInWith({ [ApplicationSettingId.SYSTEM_CONFIGURATION]: { clientProducts } }, { userId: 7 });

beforeEach(() => signIn());
afterEach(() => {
  queryClient.clear();
  vi.clearAllMocks();
});

const families: [product: string, reply: (names: string[]) => object][] = [
  ['', (names) => ({ skills: names.map((name, skillId) => ({ skillId, name })) })],
  ['lxpessentials', (names) => names.map((skillName, skillId) => ({ skillId, skillName }))],
];
it.each(families)(
  'shows the skills as "%s" measures them, and nothing without skills',
  async (product, reply) => {
    signIn(product);
    server.answer('skills/personalised', reply(['Welding']));
    const { container, unmount } = show(true);
    expect(await screen.findByText('Welding')).toBeTruthy();
    expect(getComputedStyle(container.firstElementChild as Element).display).not.toBe('none');
    unmount();
    queryClient.clear();

    server.answer('skills/personalised', reply([]));
    const empty = show(true).container.firstElementChild as Element;
    await waitFor(() => expect(getComputedStyle(empty).display).toBe('none'));
  },
);

const skills = [
  { skillId: 1, name: 'Welding', programCategoryName: 'Tools', programCategoryId: 2, programName: 'Steel' },
  { skillId: 2, name: 'Gluing', programCategoryName: 'Tools', programCategoryId: 2, programName: 'Wood' },
  { skillId: 3, name: 'First aid', programCategoryName: 'Safety', programCategoryId: 1 },
];
it('opens the first category, also when scores and new skills cannot be loaded', async () => {
  server.answer('program-category', skills);
  show(false);
  expect(await screen.findByText('First aid')).toBeTruthy();
  expect(screen.queryByText('Welding')).toBeNull();
  fireEvent.click(screen.getByRole('tab', { name: 'Tools' }));
  expect(await screen.findByText('Welding')).toBeTruthy();
  fireEvent.click(screen.getByTestId('add-skill'));
  expect(navigation.navigate.mock.calls[0][0]).toBe(RouteNames.MY_SKILL_ADD_LIST);
});

it.each([
  [[], false],
  [
    [
      { skillId: 1, isEnrolled: true },
      { skillId: 2, programCategoryId: 0 },
    ],
    false,
  ],
  [
    [
      { skillId: 1, isEnrolled: true },
      { skillId: 2, programCategoryId: 3 },
    ],
    true,
  ],
])('opens the list of new skills only if there are some: %j', async (explorable, isOpened) => {
  server.answer('program-category', skills);
  server.answer('skills/explore', explorable);
  show(false);
  await screen.findByText('First aid');
  fireEvent.click(screen.getByTestId('add-skill'));
  if (isOpened) expect(navigation.navigate.mock.calls[0][1]).toEqual({ response: explorable });
  else expect(await screen.findByText(/no new/)).toBeTruthy();
  expect(navigation.navigate).toHaveBeenCalledTimes(Number(isOpened));
});

it('shows a pinned skill as pinned both in the whole list and in the dashboard’s row below it', async () => {
  server.answer('skills/personalised', { skills });
  server.answer('program-category', skills);
  server.answer('is-pinned', { status: true });
  show(true);
  show(false);
  const pins = (name: string) => screen.queryAllByRole('button', { name });
  await waitFor(() => expect(pins('Pin: First aid')).toHaveLength(2));
  fireEvent.click(pins('Pin: First aid')[1]);
  await waitFor(() => expect(pins('Unpin: First aid')).toHaveLength(2));

  // These replies are older than the next press: they still say "not pinned".
  const late = [server.hold('skills/personalised'), server.hold('program-category')];
  const asked = () => server.lines().filter((line) => /personalised|program-category/.test(line));
  act(() => AppEvents.fire('refreshSkillList'));
  await waitFor(() => expect(asked()).toHaveLength(4));
  server.answer('skills/personalised', { skills });
  server.answer('program-category', skills);
  fireEvent.click(pins('Unpin: First aid')[0]);
  await waitFor(() => expect(asked()).toHaveLength(6));
  const pinned = skills.map((skill) => ({ ...skill, isSkillPinned: true }));
  await act(async () => {
    await late[0]({ skills: pinned });
    await late[1](pinned);
  });
  await waitFor(() => expect(pins('Pin: First aid')).toHaveLength(2));
});

it('asks to wait while a skill is being pinned on a slow line', async () => {
  server.answer('skills/personalised', { skills });
  const reply = server.hold('is-pinned');
  show(true);
  const pin = await screen.findByRole('button', { name: 'Pin: First aid' });
  vi.useFakeTimers();
  fireEvent.click(pin);
  await act(() => vi.advanceTimersByTimeAsync(2000));
  vi.useRealTimers();
  expect(Snackbar.isShown('Please wait…')).toBe(true);
  await act(() => reply({ status: true }));
  await waitFor(() => expect(Snackbar.isShown('Please wait…')).toBe(false));
});

it.each([true, false])(
  'counts the assessments again after a test from a card (in a row: %s)',
  async (horizontal) => {
    const counts = vi.fn();
    AppEvents.bind('refreshAssessmentMetric', counts);
    const skill = { ...skills[2], korvalSkillId: 103, assessmentType: 4, toAllowSelfAssessment: true };
    server.answer('skills/personalised', { skills: [skill] });
    server.answer('program-category', [skill]);
    server.answer('/assessments', ({ path }) =>
      path.endsWith('complete') ? { status: 1 } : { assessmentId: 11 },
    );
    show(horizontal);
    fireEvent.click(await screen.findByTestId('skill-assessment'));
    await waitFor(() => expect(navigation.navigate).toHaveBeenCalledTimes(1));
    expect(counts).not.toHaveBeenCalled();
    navigation.navigate.mock.calls[0][1].onAssessmentCompleted({ isErrorOccurred: true });
    await waitFor(() => expect(counts).toHaveBeenCalledTimes(1));
    AppEvents.unbind('refreshAssessmentMetric', counts);
  },
);
