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
  server.answer('api/teams/5/members', { teamMembers: null });
  expect(await told()).toEqual(['1', '2']);
  server.refuse('api/teams/5/members');
  expect(await told()).toEqual(['1', '2']);
});
