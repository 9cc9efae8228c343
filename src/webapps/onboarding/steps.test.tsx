import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactElement } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { session } from '../../core/session/session';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { queryClient } from '../../ui/lists/queryClient';
import { LXPOnboardingAvatarSelection } from './LXPOnboardingAvatarSelection';
import { LXPOnboardingRoleSelection } from './LXPOnboardingRoleSelection';
import { LXPOnboardingSkillSelection } from './LXPOnboardingSkillSelection';
import { useSkillChoice } from './useSkillChoice';

vi.mock('../../core/files/downloadAsBase64', () => ({ downloadAsBase64: async () => 'AAAA' }));
// The sheet measures itself, which needs a real window.
vi.mock('../../ui/dialogs/SnapSheet', () => ({ SnapSheet: ({ children }: any) => children }));

const server = fakeServer({ lxpSkillServiceAPIUrl: 'https://skills.test/' });
const navigation = fakeNavigation({ navigate: vi.fn(), reset: vi.fn(), goBack: vi.fn(), getState: vi.fn() });
const route = (params: object = {}) => ({ key: 'a', name: 'a', params }) as any;
const none = { x: 0, y: 0, width: 0, height: 0, top: 0, right: 0, bottom: 0, left: 0 };
const show = (step: ReactElement) =>
  render(<SafeAreaProvider initialMetrics={{ frame: none, insets: none }}>{step}</SafeAreaProvider>);
const press = (id: string) => fireEvent.click(screen.getByTestId(id));
const role = (roleId: number, roleName: string) => ({ roleId, roleName });

beforeEach(() => {
  signInWith({}, { userId: 7, firstName: 'Noemi' });
  vi.clearAllMocks();
});

it('takes a suggested role or a searched one, and keeps to the latest search', async () => {
  server.answer('suggested-roles', [role(1, 'Sales'), role(2, 'Design')]);
  const settleOld = server.hold('roles?role=c');
  server.answer('roles?role=co', [role(9, 'Cook')]);
  show(<LXPOnboardingRoleSelection navigation={navigation} route={route()} />);
  await screen.findByText('Sales');
  press('onboarding-continue');
  press('role-1');
  press('role-1');
  press('onboarding-continue');
  expect(navigation.navigate).not.toHaveBeenCalled();

  press('role-2');
  const field = screen.getByTestId('onboarding-search');
  fireEvent.change(field, { target: { value: 'c' } });
  fireEvent.change(field, { target: { value: 'co' } });
  fireEvent.click(await screen.findByRole('button', { name: 'Cook' }));
  expect(screen.getByTestId('role-2').getAttribute('aria-checked')).toBe('false');
  press('onboarding-continue');
  expect(navigation.navigate.mock.lastCall?.[1]).toEqual({ roleId: 9 });
  expect(JSON.parse(server.bodyOf('status').userAction)).toEqual({ roleSelection: 1, selectedRole: 9 });

  fireEvent.change(field, { target: { value: 'coo' } });
  server.answer('roles?role=coo', [role(9, 'Cook')]);
  await act(() => settleOld([role(3, 'Clerk')]));
  expect(screen.queryByRole('button', { name: 'Clerk' })).toBeNull();
});

it('says that nothing was found once the server has answered for the present text', async () => {
  server.answer('role=x', []);
  server.refuse('role=xy');
  const settle = server.hold('role=xyz');
  show(<LXPOnboardingRoleSelection navigation={navigation} route={route()} />);
  const search = (value: string) =>
    fireEvent.change(screen.getByTestId('onboarding-search'), { target: { value } });
  search('x');
  await screen.findByText('Nothing found');
  search('xy');
  await waitFor(() => expect(server.lines().at(-1)).toContain('role=xy'));
  await act(async () => {});
  expect(screen.queryByText('Nothing found')).toBeNull();
  search('xyz');
  await waitFor(() => expect(server.lines().at(-1)).toContain('role=xyz'));
  expect(screen.queryByText('Nothing found')).toBeNull();
  await act(() => settle([]));
  await screen.findByText('Nothing found');
});

it.each([
  ['a skill that is there, however it is typed', 'food ', 'Food safety', 'Nothing found'],
  ['one that isn’t', 'x', 'Nothing found', 'Food safety'],
])('answers a search for %s', async (_what, value, shown, absent) => {
  server.answer('onboarding/skills', [{ skillId: 1, skill: 'Food safety' }]);
  show(<LXPOnboardingSkillSelection navigation={navigation} route={route()} />);
  fireEvent.change(screen.getByTestId('onboarding-search'), { target: { value } });
  await waitFor(() => expect(document.body.textContent).toContain(shown));
  expect(document.body.textContent).not.toContain(absent);
});

it('loads the skills again that were missing when the step opened', async () => {
  const [sales, food] = ['Sales', 'Food safety'].map((skill, index) => ({ skillId: index + 1, skill }));
  signInWith({}, { userId: 8 });
  session.setOnlineStatus(false);
  show(<LXPOnboardingSkillSelection navigation={navigation} route={route({ roleId: 5 })} />);
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  server.answer('suggested-skills', [sales]);
  server.refuse('onboarding/skills');
  act(() => session.setOnlineStatus(true));
  await screen.findByTestId('remove-skill-1');

  const search = (value: string) =>
    fireEvent.change(screen.getByTestId('onboarding-search'), { target: { value } });
  search('f');
  await waitFor(() => expect(server.lines().at(-1)).toContain('onboarding/skills'));
  server.answer('onboarding/skills', [sales, food]);
  // Each letter tries again, once the refusal has arrived.
  for (
    let text = 'fo';
    !screen.queryByRole('button', { name: 'Food safety' });
    text = text === 'fo' ? 'f' : 'fo'
  ) {
    search(text);
    await act(() => new Promise((resolve) => setTimeout(resolve, 10)));
  }
});

it('moves skills between the choice and the search', async () => {
  const skill = (skillId: number) => ({ skillId, skill: `Skill ${skillId}` });
  server.answer('onboarding/skills', [skill(1), skill(2), skill(3), skill(4)]);
  server.answer('suggested-skills', [skill(2), skill(1)]);
  const { result } = renderHook(() => useSkillChoice(5));
  const ids = () =>
    [result.current.selection, result.current.others].map((list) => list.map((one) => one.skillId));
  await waitFor(() =>
    expect(ids()).toEqual([
      [2, 1],
      [3, 4],
    ]),
  );
  act(() => result.current.remove(skill(2)));
  act(() => result.current.add(skill(4)));
  expect(ids()).toEqual([
    [1, 4],
    [3, 2],
  ]);
  act(() => result.current.add(skill(2)));
  expect(ids()).toEqual([[1, 4, 2], [3]]);
});

it('goes home at once, and says there what could not be saved', async () => {
  server.refuse('mapSpecificSkillsToUser');
  server.refuse('profile-image');
  const params = { selectedSkillIds: [4, 2] };
  show(<LXPOnboardingAvatarSelection navigation={navigation} route={route(params)} />);
  press('onboarding-continue');
  expect(navigation.reset).toHaveBeenCalledOnce();
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(2));
  expect(server.bodyOf('mapSpecificSkillsToUser')).toMatchObject({
    skills: [{ skillId: 4 }, { skillId: 2 }],
  });
  expect(server.bodyOf('profile-image')).toEqual({ userImage: 'data:image/png;base64,AAAA' });
  expect(server.bodyOf('onboarding/status')).toEqual({ stepId: 3, skip: false, userAction: '' });
});

it('shows the chosen picture at once wherever the new colleague is named', async () => {
  signInWith({}, { userId: 7, firstName: 'Noemi', isK12Segment: () => false });
  server.answer('profile-image', {});
  server.answer('getUserInfo/7', { userId: 7, userImage: 'https://pictures.test/7.png' });
  show(<LXPOnboardingAvatarSelection navigation={navigation} route={route({})} />);
  press('onboarding-continue');
  await waitFor(() => expect(AppHelper.getAppUser().userImage).toBe('https://pictures.test/7.png'));
});
