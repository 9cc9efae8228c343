import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeStack } from '../../../test/fakeStack';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { AddTeamMemberView } from './AddTeamMemberView';
import { AddTeamView } from './AddTeamView';
import { LearningTeam } from './LearningTeam';
import { MyTeamsListView } from './MyTeamsListView';
import { RequestTeamMembersView } from './RequestTeamMembersView';
import { fetchTeams, leaveTeam } from './requests';
import { TeamsContext } from './TeamsContext';
import { useTeam } from './useTeam';

const server = fakeServer();

const { navigation } = fakeStack('HomeView', 'TeamScreen');
// `useLeaveConfirmation` needs a navigator, and has a test of its own.
vi.mock('../../ui/useLeaveConfirmation', () => ({ useLeaveConfirmation: () => () => undefined }));
const route = (params: object) => ({ key: 'a', name: 'a', params }) as any;
const press = (id: string) => fireEvent.click(screen.getByTestId(id));
const type = (id: string, value: string) => fireEvent.change(screen.getByTestId(id), { target: { value } });
/** Presses the header's save button. */
const pressSave = () =>
  act(async () =>
    navigation.setParams.mock.calls.findLast(([params]: any[]) => params.createCallBack)![0].createCallBack(),
  );

it('shows no pending request to join once the server has refused it', async () => {
  signInWith({}, { userId: 7 });
  server.answer('api/teams', { teams: [{ teamId: 3, teamName: 'Ropes' }], totalTeamCount: 1 });
  render(<MyTeamsListView navigation={navigation} membershipStatus={2} />);
  await screen.findByText('Ropes');
  const settle = server.hold('addTeamMembers');
  press('team-join-3');
  expect(screen.getByTestId('team-pending-3')).toBeTruthy();
  await act(() => settle({ status: false }));
  expect(await screen.findByTestId('team-join-3')).toBeTruthy();
  expect(server.showSnackbar).toHaveBeenCalledOnce();

  // The team's page may have been opened in the meantime, and has to be notified.
  const hear = vi.fn();
  AppEvents.bind('teams:answered', hear);
  server.answer('addTeamMembers', true);
  press('team-join-3');
  await waitFor(() => expect(hear).toHaveBeenCalledOnce());
  AppEvents.unbind('teams:answered', hear);
  expect(server.bodyOf('addTeamMembers')).toEqual([
    { teamId: 3, memberId: 7, memberStatus: 5, memberRole: 1 },
  ]);
  expect(screen.getByTestId('team-pending-3')).toBeTruthy();
});

it('shows the pending request to join that the server has, although its reply was lost', async () => {
  signInWith({}, { userId: 7 });
  const team = { teamId: 3, teamName: 'Ropes' };
  server.answer('api/teams', { teams: [team], totalTeamCount: 1 });
  render(<MyTeamsListView navigation={navigation} membershipStatus={2} />);
  await screen.findByText('Ropes');
  const memberDetails = [{ userId: 7, memberStatus: 5 }];
  server.answer('api/teams', { teams: [{ ...team, memberDetails }], totalTeamCount: 1 });
  server.refuse('addTeamMembers', 409);
  press('team-join-3');
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledOnce());
  await waitFor(() => expect(server.lines().filter((line) => line.includes('api/teams'))).toHaveLength(2));
  expect(await screen.findByTestId('team-pending-3')).toBeTruthy();
});

it('asks the server only once to delete a team, however long it takes', async () => {
  signInWith({}, { userId: 7 });
  server.answer('api/teams', {
    teams: [{ teamId: 3, teamName: 'Ropes', teamCreatedBy: 7 }],
    totalTeamCount: 1,
  });
  const ask = vi.spyOn(AppAlert, 'show').mockImplementation(({ onNegative }) => onNegative?.());
  render(<MyTeamsListView navigation={navigation} membershipStatus={1} />);
  await screen.findByText('Ropes');
  const settle = server.hold('deleteTeam/3');
  const remove = () => {
    press('team-options-3');
    if (screen.queryByTestId('team-delete')) press('team-delete');
  };
  remove();
  remove();
  await act(() => settle({ status: false }));
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledOnce());
  expect(server.lines().filter((line) => line.includes('deleteTeam'))).toHaveLength(1);
  remove();
  await waitFor(() => expect(server.lines().filter((line) => line.includes('deleteTeam'))).toHaveLength(2));
  ask.mockRestore();
});

function Requests() {
  const team = useTeam({ teamId: 3, title: 'Ropes', teamMembersCount: 1 });
  const context = { ...team, teamId: 3, isOwner: true, canUpdateTeam: true };
  return (
    <TeamsContext value={context as any}>
      <RequestTeamMembersView />
      {`${team.teamCount} in`}
    </TeamsContext>
  );
}

it('lists a request to join until the server has taken the answer', async () => {
  signInWith({}, { userId: 1 });
  server.answer('/members', {
    teamMembers: [{ userId: 9, userFullName: 'Rosa', memberStatus: 5 }],
    teamMemberCount: 1,
  });
  render(<Requests />);
  await screen.findByText('Rosa');
  server.refuse('updateTeamMemberStatus');
  press('approve-9');
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledOnce());
  expect(await screen.findByText('Rosa')).toBeTruthy();
  expect(screen.getByText('1 in')).toBeTruthy();

  server.answer('updateTeamMemberStatus', true);
  press('approve-9');
  await screen.findByText('2 in');
  expect(screen.queryByText('Rosa')).toBeNull();
  expect(server.bodyOf('updateTeamMemberStatus')).toEqual({ teamId: 3, memberId: 9, memberStatus: 2 });

  // Rosa has left the team, and asks again.
  act(() => AppEvents.fire('notice:followed', RouteNames.TEAM_VIEW));
  expect(await screen.findByText('Rosa')).toBeTruthy();
});

it('counts somebody who has asked to join only after the list was loaded', async () => {
  signInWith({}, { userId: 1 });
  const owner = { userId: 1, memberRole: 0, memberStatus: 2 };
  server.answer('25/members', { teamMembers: [owner], teamMemberCount: 1 });
  server.answer('updateTeamMemberStatus', true);
  const { result } = renderHook(() => useTeam({ teamId: 25, title: 'Ropes', teamMembersCount: 1 }));
  await waitFor(() => expect(result.current.members.items).toHaveLength(1));
  const teamMembers = [owner, { userId: 9, memberStatus: 2 }];
  server.answer('25/members', { teamMembers, teamMemberCount: 2 });
  await act(() => result.current.updateMemberStatus(9, 2));
  await waitFor(() => expect(result.current.teamCount).toBe(2));
});

it('notifies the feed that the user has joined a team, which brings its posts', async () => {
  signInWith({}, { userId: 7 });
  server.answer('26/members', { teamMembers: [{ userId: 7, memberStatus: 1 }], teamMemberCount: 1 });
  server.answer('updateTeamMemberStatus', true);
  const hear = vi.fn();
  AppEvents.bind('refreshFeed', hear);
  const { result } = renderHook(() => useTeam({ teamId: 26, title: 'Ropes' }));
  await waitFor(() => expect(result.current.members.items).toHaveLength(1));
  await act(() => result.current.updateMemberStatus(8, 2));
  expect(hear).not.toHaveBeenCalled();
  await act(() => result.current.updateMemberStatus(7, 2));
  expect(hear).toHaveBeenCalledOnce();
  AppEvents.unbind('refreshFeed', hear);
});

it('lists who has asked to join a team during a long absence', async () => {
  signInWith({}, { userId: 1 });
  server.answer('/members', { teamMembers: [], teamMemberCount: 0 });
  render(<Requests />);
  await screen.findByText('1 in');
  await waitFor(() => expect(server.lines()).toHaveLength(2));
  server.answer('/members', { teamMembers: [{ userId: 9, userFullName: 'Rosa', memberStatus: 5 }] });
  act(() => fireRefreshEvents('cameBackAfterLong'));
  expect(await screen.findByText('Rosa')).toBeTruthy();
});

it('keeps the place of people who read a long list of members, until they pull it down', async () => {
  signInWith({}, { userId: 1 });
  const people = Array.from({ length: 45 }, (_, index) => ({ userId: index + 1, memberStatus: 2 }));
  server.answer('27/members', ({ url }) => {
    const offset = Number(new URL(url).searchParams.get('offset'));
    return { teamMembers: people.slice(offset, offset + 20), teamMemberCount: people.length };
  });
  const { result } = renderHook(() => useTeam({ teamId: 27, title: 'Ropes' }));
  await waitFor(() => expect(result.current.members.items).toHaveLength(20));
  act(() => result.current.members.loadNextPage());
  await waitFor(() => expect(result.current.members.items).toHaveLength(40));
  people[39] = { userId: 99, memberStatus: 2 };
  act(() => fireRefreshEvents('cameBackAfterLong'));
  await waitFor(() => expect(result.current.members.items.at(-1)?.userId).toBe(99));
  expect(result.current.members.items).toHaveLength(40);
  act(() => result.current.refresh());
  await waitFor(() => expect(result.current.members.items).toHaveLength(20));
});

it('stops offering an invitation that the owner has withdrawn', async () => {
  signInWith({}, { userId: 7 });
  server.answer('/members', { teamMembers: [{ userId: 1, memberStatus: 2 }], teamMemberCount: 1 });
  server.refuse('updateTeamMemberStatus', 403);
  server.answer('api/teams/3', { teamId: 3, memberDetails: null });
  server.answer('api/teams/3/members', { teamMembers: null });
  const { result } = renderHook(() =>
    useTeam({ teamId: 3, title: 'Ropes', memberDetails: [{ memberStatus: 1 }] }),
  );
  expect(result.current.myStatus).toBe(1);
  expect(await act(() => result.current.updateMemberStatus(7, 2))).toBe(false);
  expect(result.current.myStatus).toBe(4);
});

it('stops counting and listing somebody whom the owner has removed', async () => {
  signInWith({}, { userId: 7 });
  const own = { userId: 7, memberStatus: 2 };
  server.answer('api/teams/3', { teamId: 3, memberDetails: null });
  server.answer('api/teams/3/members', {
    teamMembers: [{ userId: 1, memberStatus: 2 }, own],
    teamMemberCount: 2,
  });
  const { result } = renderHook(() =>
    useTeam({ teamId: 3, title: 'Ropes', teamMembersCount: 2, memberDetails: [own] }),
  );
  await waitFor(() => expect(result.current.members.items).toHaveLength(2));
  act(() => AppEvents.fire('chat:teamLeft', 3));
  await waitFor(() => expect(result.current.members.items).toHaveLength(1));
  expect(result.current).toMatchObject({ myStatus: 4, teamCount: 1 });

  server.answer('api/teams/3', { teamId: 3, memberDetails: [{ userId: 7, memberStatus: 1 }] });
  act(() => AppEvents.fire('notice:followed', RouteNames.TEAM_VIEW));
  await waitFor(() => expect(result.current.myStatus).toBe(1));
});

it('shows the owner’s answer after a reload, but not instead of a newer request to join', async () => {
  signInWith({}, { userId: 7 });
  const memberDetails = [{ userId: 7, memberStatus: 5 }];
  const refused = { teamId: 3, memberDetails: [{ userId: 7, memberStatus: 3 }] };
  const listOwner = () => server.answer('3/members', { teamMembers: [{ userId: 1, memberRole: 0 }] });
  server.answer('api/teams/3', refused);
  listOwner();
  const { result } = renderHook(() => useTeam({ teamId: 3, title: 'Ropes', memberDetails }));
  act(() => result.current.refresh());
  await waitFor(() => expect(result.current.myStatus).toBe(3));

  server.answer('addTeamMembers', true);
  const settle = server.hold('api/teams/3');
  listOwner();
  act(() => result.current.refresh());
  await act(() => result.current.requestOwnerToJoin());
  await act(() => settle(refused));
  expect(result.current.myStatus).toBe(5);
});

it('keeps everybody who belongs to a large team out of the invitations', async () => {
  signInWith({}, { userId: 1 });
  const people = Array.from({ length: 25 }, (_, index) => ({ userId: index + 1, memberStatus: 2 }));
  server.answer('4/members', ({ url }) => {
    const limit = Number(new URL(url).searchParams.get('limit'));
    return { teamMembers: people.slice(0, limit), teamMemberCount: people.length };
  });
  const { result } = renderHook(() => useTeam({ teamId: 4, title: 'Ropes' }));
  await waitFor(() => expect(result.current.members.items).toHaveLength(20));
  expect(await result.current.fetchEverybody()).toHaveLength(25);
});

it.each([
  ['somebody has joined', 21, 1, 3, 2],
  ['somebody has left', 22, 3, 3, 2],
  ['the list of its members goes on', 23, 30, 40, 30],
])(
  'counts the people of a team anew when %s',
  async (_, teamId, teamMembersCount, teamMemberCount, count) => {
    signInWith({}, { userId: 1 });
    const invited = { userId: 9, memberStatus: 1 };
    server.answer('/members', {
      teamMembers: [{ userId: 1, memberRole: 0 }, { userId: 7, memberStatus: 2 }, invited],
      teamMemberCount,
    });
    const tellList = vi.fn();
    AppEvents.bind('teams:changed', tellList);
    const { result } = renderHook(() => useTeam({ teamId, title: 'Ropes', teamMembersCount }));
    await waitFor(() => expect(result.current.members.items).toHaveLength(3));
    expect(result.current.teamCount).toBe(count);
    expect(tellList).toHaveBeenCalledTimes(count === teamMembersCount ? 0 : 1);
    AppEvents.unbind('teams:changed', tellList);
  },
);

it('counts on from the members that were hidden from somebody who joins', async () => {
  signInWith({}, { userId: 7 });
  const memberDetails = [{ userId: 7, memberStatus: 1 }];
  server.answer('24/members', { teamMembers: memberDetails, teamMemberCount: 1 });
  server.answer('updateTeamMemberStatus', true);
  const { result } = renderHook(() =>
    useTeam({ teamId: 24, title: 'Ropes', teamMembersCount: 10, memberDetails }),
  );
  await waitFor(() => expect(result.current.members.items).toHaveLength(1));
  await act(() => result.current.updateMemberStatus(7, 2));
  await waitFor(() => expect(result.current.members.items[0].memberStatus).toBe(2));
  expect(result.current.teamCount).toBe(11);
});

it.each([
  ['is out of it already', { memberDetails: null }, true],
  ['is still in it', { memberDetails: [{ userId: 7, memberStatus: '2' }] }, false],
  ['may be in it', new Response('', { status: 500 }), false],
])('settles a refused request to leave a team when the user %s', async (_, details, hasLeft) => {
  signInWith({}, { userId: 7 });
  server.answer('api/teams/3', details);
  server.refuse('removeTeamMember/3/7', 403);
  const left = leaveTeam(3).then(
    () => true,
    () => false,
  );
  expect(await left).toBe(hasLeft);
});

it('reads teams with null for empty fields, and numbers as text', async () => {
  signInWith({}, { userId: 7 });
  const details = [{ userId: '7', memberStatus: '5', memberRole: '1' }];
  const named = { teamId: '3', teamName: 'Ropes', teamCreatedBy: '7', enrolledTeamMemberCount: '1' };
  server.answer('api/teams', {
    teams: [
      { ...named, memberDetails: details },
      { teamId: 4, teamName: null, memberDetails: null, enrolledTeamMemberCount: null },
    ],
    totalTeamCount: null,
  });
  const { items } = await fetchTeams('https://api.test/api/teams');
  expect(items[0]).toMatchObject({
    teamId: 3,
    teamOwnerId: 7,
    memberDetails: [{ userId: 7, memberStatus: 5 }],
  });
  render(<MyTeamsListView navigation={navigation} membershipStatus={2} />);
  expect(await screen.findByTestId('team-pending-3')).toBeTruthy();
  expect(screen.getByText('1 member')).toBeTruthy();
  expect(screen.getByText('0 members')).toBeTruthy();
});

it('saves a changed team, and keeps its texts until that has worked', async () => {
  signInWith({}, { userId: 1 });
  const teamData = new LearningTeam({
    teamId: 3,
    teamName: 'Ropes',
    teamDescription: 'Knots',
    teamImageUrl: 'data:image/png;base64,AA==',
  });
  const onUpdate = vi.fn();
  const form = <AddTeamView navigation={navigation} route={route({ teamData, onUpdate })} />;
  const { unmount } = render(form);
  type('team-name', ' ');
  await pressSave();
  expect(server.lines()).toEqual([]);

  type('team-name', 'Rope access');
  // Another device has changed the description in the meantime.
  server.answer('api/teams/3', { teamId: 3, teamName: 'Ropes', teamDescription: 'Knots and belts' });
  server.answer('updateTeam', false);
  await pressSave();
  await waitFor(() =>
    expect(navigation.setParams).toHaveBeenLastCalledWith(
      expect.objectContaining({ isTeamUpdateInProgress: false }),
    ),
  );
  expect(onUpdate).not.toHaveBeenCalled();

  // The end of a session closes the form like this.
  unmount();
  render(form);
  server.answer('updateTeam', true);
  await pressSave();
  await waitFor(() => expect(onUpdate).toHaveBeenCalledOnce());
  expect(server.bodyOf('updateTeam')).toEqual({
    teamId: 3,
    teamName: 'Rope access',
    teamDescription: 'Knots and belts',
    teamImageUrl: 'data:image/png;base64,AA==',
  });

  // The server may still send the team from before this change.
  const earlier = { teamId: 3, teamName: 'Ropes', teamDescription: 'By somebody else' };
  server.answer('api/teams', { teams: [earlier], totalTeamCount: 1 });
  const { items } = await fetchTeams('https://api.test/api/teams');
  expect(items[0]).toMatchObject({ name: 'Rope access', description: 'By somebody else' });
});

it('saves a changed team that the server can’t send just now', async () => {
  signInWith({}, { userId: 1 });
  const teamData = new LearningTeam({ teamId: 5, teamName: 'Ropes', teamDescription: 'Knots' });
  const onUpdate = vi.fn();
  render(<AddTeamView navigation={navigation} route={route({ teamData, onUpdate })} />);
  type('team-name', 'Rope access');
  server.refuse('api/teams/5');
  server.answer('updateTeam', true);
  await pressSave();
  await waitFor(() => expect(onUpdate).toHaveBeenCalledOnce());
  expect(server.bodyOf('updateTeam')).toMatchObject({ teamName: 'Rope access', teamDescription: 'Knots' });
});

const user = (userId: number, userFirstName: string, status = '1') => ({ userId, userFirstName, status });

it('offers people who have declined or left, but nobody who belongs to the team already', async () => {
  signInWith({}, { userId: 1 });
  const userDetails = [user(2, 'Ada'), user(3, 'Bo'), user(4, 'Cleo'), user(5, 'Gone', '3'), user(6, 'Dee')];
  server.answer('searchUsers', { userDetails, totalUserCount: 5 });
  server.answer('addTeamMembers', true);
  const teamData = new LearningTeam({
    teamId: 3,
    memberCollection: [
      { userId: 2 },
      { teamId: 3, memberId: 3, memberStatus: 1, memberRole: 1 },
      { userId: 4, memberStatus: 3 },
      { userId: 6, memberStatus: 4 },
    ],
  });
  const onChangeMembers = vi.fn();
  render(<AddTeamMemberView navigation={navigation} route={route({ teamData, onChangeMembers })} />);
  fireEvent.click(await screen.findByText('Cleo'));
  expect(screen.getByText('Dee')).toBeTruthy();
  for (const name of ['Ada', 'Bo', 'Gone']) expect(screen.queryByText(name)).toBeNull();
  press('send-invites');
  await waitFor(() => expect(onChangeMembers).toHaveBeenCalledOnce());
  expect(server.bodyOf('addTeamMembers')).toEqual([
    { teamId: 3, memberId: 4, memberStatus: 1, memberRole: 1 },
  ]);
});

it('loads the members again after a failed invitation, which the server may have sent all the same', async () => {
  signInWith({}, { userId: 1 });
  server.answer('searchUsers', { userDetails: [user(2, 'Ada')], totalUserCount: 1 });
  server.refuse('addTeamMembers');
  const onChangeMembers = vi.fn();
  const teamData = new LearningTeam({ teamId: 3 });
  render(<AddTeamMemberView navigation={navigation} route={route({ teamData, onChangeMembers })} />);
  fireEvent.click(await screen.findByText('Ada'));
  press('send-invites');
  await waitFor(() => expect(onChangeMembers).toHaveBeenCalledOnce());
  expect(server.showSnackbar).toHaveBeenCalledOnce();
});

it('offers only teams for a message where private chats are off, and people for a team all the same', async () => {
  signInWith({}, { userId: 1 });
  vi.spyOn(ApplicationSettingsHelper, 'disablePrivateChat', 'get').mockReturnValue(true);
  server.answer('searchUsers', { userDetails: [user(2, 'Ada')], totalUserCount: 1 });
  const teams = [{ teamId: 8, itemId: 8, name: 'Ropes' }];
  const open = (params: object) =>
    render(<AddTeamMemberView navigation={navigation} route={route(params)} />);
  const picker = open({ onSuccess: vi.fn(), teams });
  expect(await screen.findByText('Ropes')).toBeTruthy();
  expect(screen.queryByText('Ada')).toBeNull();
  picker.unmount();
  open({ teamData: new LearningTeam({ teamId: 3 }) });
  expect(await screen.findByText('Ada')).toBeTruthy();
});

it('returns people and teams in the order in which they were ticked', async () => {
  signInWith({}, { userId: 1 });
  server.answer('searchUsers', { userDetails: [user(2, 'Ada'), user(3, 'Bo')], totalUserCount: 2 });
  const onSuccess = vi.fn();
  const teams = [{ teamId: 8, itemId: 8, name: 'Ropes' }];
  render(<AddTeamMemberView navigation={navigation} route={route({ onSuccess, teams, title: 'Forward' })} />);
  await screen.findByText('Ada');
  for (const name of ['Ada', 'Bo', 'Ropes', 'Ada', 'Ada']) fireEvent.click(screen.getByText(name));
  press('send-invites');
  expect(onSuccess).toHaveBeenCalledExactlyOnceWith([3, 2], [8]);
});
