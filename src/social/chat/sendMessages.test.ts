import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { messageSending } from './sendMessages';

const server = fakeServer();

it('notifies those who are in the team by now, and the known members when the server can’t say', async () => {
  signInWith({}, { userId: 1 });
  server.answer('sendPushNotification', null);
  const told = async () => {
    const target = { itemId: 5, isTeam: true, members: [{ memberId: 1 }, { memberId: 2 }] };
    await messageSending.sendPushNotification({ userId: 1, text: '', conversationId: 'conv_team_5' }, target);
    return server.bodyOf('sendPushNotification').userIds;
  };
  server.answer('api/teams/5/members', { teamMembers: [{ userId: 1 }, { userId: 3 }] });
  expect(await told()).toEqual(['1', '3']);
  server.answer('api/teams/5/members', { teamMembers: [{ userId: 1 }, { userId: 4 }] });
  expect(await told()).toEqual(['1', '4']);
  const [owner, invited] = [
    { userId: 5, memberStatus: 4, memberRole: 0 },
    { userId: 6, memberStatus: 1, memberRole: 1 },
  ];
  server.answer('api/teams/5/members', {
    teamMembers: [{ userId: 1, memberStatus: '2', memberRole: '1' }, owner, invited],
  });
  expect(await told()).toEqual(['1', '5']);
  expect(server.lines().join()).not.toContain('memberStatus');
  // The page is full, so some members may not be on it.
  const strangers = Array.from({ length: 501 }, () => invited);
  server.answer('api/teams/5/members', { teamMembers: [owner, ...strangers] });
  expect(await told()).toEqual(['5', '1', '2']);
  server.answer('api/teams/5/members', { teamMembers: null });
  expect(await told()).toEqual(['1', '2']);
  server.refuse('api/teams/5/members');
  expect(await told()).toEqual(['1', '2']);
});

it.each([undefined, null, [], [{}]])('notifies nobody in a team with the members %j', async (members) => {
  signInWith({}, { userId: 1 });
  server.answer('api/teams/5/members', { teamMembers: [{ userId: 3 }] });
  const target = { itemId: 5, isTeam: true, members: members as [] };
  await messageSending.sendPushNotification({ userId: 1, text: '', conversationId: 'conv_team_5' }, target);
  expect(server.lines()).toEqual([]);
});
