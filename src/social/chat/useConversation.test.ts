import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { NotificationEntity } from '../../models/NotificationEntity';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { LoadingState } from '../../ui/lists/LoadingState';
import { notificationHandlers } from './notificationHandlers';
import { useConversation } from './useConversation';

const server = fakeServer();
const member = { memberId: 9, name: 'Rosa' };
const spy = { memberId: 66, name: 'Spy' };

/** The parameters with which a tapped notification opens the chat. */
async function follow(conversation: object) {
  const navigate = vi.fn();
  const notice = new NotificationEntity({ chatItemData: JSON.stringify(conversation) });
  const context = { navigation: fakeNavigation({ navigate }) };
  notificationHandlers[notificationEventTypes.CHAT](notice, context, () => undefined);
  await waitFor(() => expect(navigate).toHaveBeenCalled());
  return navigate.mock.lastCall![1];
}

it.each([
  ['a team', { itemId: 3, isTeam: true }, { name: 'Ropes', members: [member] }],
  ['a colleague', { itemId: 9, isTeam: false }, { name: 'Rosa', profilePic: 'rosa.png' }],
  ['a former colleague', { itemId: 8, isTeam: false }, { name: 'Kofi' }],
])(
  'a notification can name %s, but neither rename them nor choose who gets the messages',
  async (_, ids, expected) => {
    signInWith({}, { userId: 7 });
    server.answer('getChatListForUser', {
      usersList: [{ userId: 9, userFullName: 'Rosa', profilePic: 'rosa.png' }],
      teams: [{ itemId: 3, name: 'Ropes', members: [member] }],
    });
    server.answer('getListOfUsers', [{ userId: 8, userFullName: 'Kofi' }]);
    const forged = { ...ids, name: 'The boss', profilePic: 'boss.png', members: [spy] };
    const setParams = vi.fn();
    const navigation = fakeNavigation({ setParams });
    const { result, rerender } = renderHook(
      (params) => useConversation({ navigation, route: { key: 'a', name: 'a', params } }),
      { initialProps: await follow(forged) },
    );
    await waitFor(() => expect(result.current.conversation).toMatchObject({ ...ids, ...expected }));
    expect(JSON.stringify(result.current)).not.toMatch(/boss|Spy/);
    expect(setParams).toHaveBeenLastCalledWith({ conversation: result.current.conversation });

    // Another notification for the open chat replaces the parameters, which the header shows.
    const again = await follow(forged);
    setParams.mockClear();
    rerender(again);
    expect(setParams.mock.lastCall?.[0]).toMatchObject({ conversation: expected });
  },
);

it('a notification for an open chat leaves it as it is while the lists load, also if they can’t', async () => {
  signInWith({}, { userId: 7 });
  server.refuse('getChatListForUser');
  const setParams = vi.fn();
  const navigation = fakeNavigation({ setParams });
  const conversation = { itemId: 3, isTeam: true, name: 'Ropes', profilePic: 'ropes.png', members: [member] };
  const { result, rerender } = renderHook(
    (params) => useConversation({ navigation, route: { key: 'a', name: 'a', params } }),
    { initialProps: { conversation, teams: [{ itemId: 3, isDisabled: true }] } },
  );
  const before = result.current;
  rerender(await follow({ itemId: 3, isTeam: true }));
  await waitFor(() => expect(server.lines().join()).toContain('getChatListForUser'));
  expect(result.current).toMatchObject({
    loadingState: LoadingState.FETCHED_AND_AVAILABLE,
    conversation: before.conversation,
    teams: before.teams,
  });
  expect(setParams.mock.lastCall?.[0].conversation).toMatchObject({ name: 'Ropes' });

  server.answer('getChatListForUser', { teams: [{ itemId: 3, name: 'Knots' }] });
  await act(() => result.current.retry());
  await waitFor(() =>
    expect(result.current.conversation).toMatchObject({ name: 'Knots', profilePic: 'ropes.png' }),
  );
});
