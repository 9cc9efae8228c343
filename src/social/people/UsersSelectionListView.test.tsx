import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { dialogs } from '../../ui/dialogs/dialogs';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { UsersSelectionListView } from './UsersSelectionListView';

const server = fakeServer();

const person = (userId: number) => ({
  userId,
  userFirstName: 'Person',
  userLastName: `${userId}`,
  userName: `p${userId}`,
});
const everybody = Array.from({ length: 20 }, (_, index) => person(index + 1));

function open(params: object) {
  signInWith({}, { userId: 99 });
  server.answer('searchUsers', ({ body }: any) =>
    body.pagingInfo.pageNumber === 1
      ? { userDetails: everybody.slice(0, 16), totalUserCount: 20 }
      : { userDetails: everybody.slice(16), totalUserCount: 20 },
  );
  server.answer(
    'searchAllUsers',
    everybody.map(({ userId }) => userId),
  );
  render(<UsersSelectionListView navigation={fakeNavigation()} route={{ key: 'a', name: 'a', params }} />);
}
const tick = (name: string) => fireEvent.click(screen.getByRole('checkbox', { name }));
const search = (text: string) => {
  const field = screen.getByTestId('user-search');
  fireEvent.change(field, { target: { value: text } });
  fireEvent.keyDown(field, { key: 'Enter' });
};

it('returns the ticked people, and after "all" those of all pages', async () => {
  const getSelectedUsers = vi.fn();
  open({ multiUserSelection: true, selectedUsers: [2], getSelectedUsers });
  await screen.findByText('Person 1');
  tick('Person 1');
  tick('Person 2');
  fireEvent.click(screen.getByTestId('add-users'));
  expect(getSelectedUsers.mock.lastCall?.[0]).toEqual([1]);

  fireEvent.click(screen.getByTestId('select-all'));
  await screen.findByText('Person 1');
  tick('Person 3');
  fireEvent.click(screen.getByTestId('add-users'));
  expect(getSelectedUsers.mock.lastCall?.[0]).toEqual(
    everybody.map(({ userId }) => userId).filter((userId) => userId !== 3),
  );
  expect(server.bodyOf('searchAllUsers')).toMatchObject({ fetchAllUsers: true, userIdsToExclude: [99] });
});

it('returns no more people than allowed', async () => {
  const show = vi.spyOn(dialogs, 'show').mockReturnValue(undefined as never);
  const getSelectedUsers = vi.fn();
  open({ multiUserSelection: true, maxCountForUserSelection: 1, getSelectedUsers });
  await screen.findByText('Person 1');
  fireEvent.click(screen.getByTestId('select-all'));
  tick('Person 1');
  tick('Person 2');
  fireEvent.click(screen.getByTestId('add-users'));
  expect(show).toHaveBeenCalledTimes(2);
  tick('Person 2');
  fireEvent.click(screen.getByTestId('add-users'));
  expect(getSelectedUsers.mock.lastCall?.[0]).toEqual([1]);
});

it('keeps the ticks and the search box when a search finds nobody', async () => {
  const getSelectedUsers = vi.fn();
  open({ multiUserSelection: true, getSelectedUsers });
  await screen.findByText('Person 1');
  tick('Person 1');
  server.answer('searchUsers', { userDetails: [], totalUserCount: 0 });
  search('Nobody');
  await screen.findByText('No people found.');
  expect(screen.queryByText('Person 1')).toBeNull();
  expect(server.bodyOf('searchUsers').searchString).toBe('Nobody');
  fireEvent.click(screen.getByTestId('add-users'));
  expect(getSelectedUsers.mock.lastCall?.[0]).toEqual([1]);
});

it('loads more pages until it finds the people whom the caller wants, and lets nobody press them', async () => {
  const onUserSelection = vi.fn();
  open({
    onUserSelection,
    customUsersList: {
      apiParams: { batchId: 7 },
      filterUsersList: (users: { userId: number }[]) => users.filter(({ userId }) => userId > 18),
      disableUserOnPress: true,
    },
  });
  fireEvent.click(await screen.findByText('Person 20'));
  expect(onUserSelection).not.toHaveBeenCalled();
  expect(server.bodyOf('searchUsers')).toMatchObject({ batchId: 7, pagingInfo: { pageNumber: 2 } });
});
