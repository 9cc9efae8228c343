import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { HasBottomPadding } from '../../ui/bottomPadding';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { queryClient } from '../../ui/lists/queryClient';
import { CreatorSpotlight } from './CreatorSpotlight';
import { getCreatorsList } from './requests';

vi.mock('@react-navigation/native', async (load) => ({
  ...(await load<object>()),
  useIsFocused: () => true,
}));

// Happy DOM has no heights, so its list never reaches its end.
vi.mock('../../ui/lists/List', () => ({
  List: ({ items, renderItem, loadNextPage }: any) => (
    <>
      {items.map((item: any) => (
        <div key={item.userId}>{renderItem({ item })}</div>
      ))}
      <button type="button" onClick={loadNextPage}>
        More
      </button>
    </>
  ),
}));
const filter = vi.hoisted(() => ({ isOn: false }));
vi.mock('./defaultFilters', () => ({
  defaultFilters: () => [
    {
      key: 'connections',
      fieldName: 'Connections',
      options: [{ label: 'Not following', value: 2, isSelected: filter.isOn }],
    },
  ],
}));

const server = fakeServer();
const creator = (userId: number) => ({
  userId,
  displayName: `Creator ${userId}`,
  followersCount: 12,
  modulesCount: 3,
  isFollowing: false,
});
const none = { top: 0, right: 0, bottom: 0, left: 0 };

beforeEach(() => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  signInWith({}, { userId: 7 });
  server.answer('creator-details', { data: [creator(1), creator(2)], isTruncated: false });
});
afterEach(() => {
  filter.isOn = false;
  vi.useRealTimers();
  queryClient.clear();
});

async function open(bottom = 0) {
  render(
    <SafeAreaInsetsContext value={{ ...none, bottom }}>
      <HasBottomPadding value>
        <CreatorSpotlight navigation={fakeNavigation()} route={{ key: 'r', name: 'r' }} />
      </HasBottomPadding>
    </SafeAreaInsetsContext>,
  );
  await screen.findByText('Creator 1');
}
const follow = async (index: number) => {
  await act(async () => fireEvent.click(screen.getAllByTestId('creator-follow')[index]));
};
const buttons = () => screen.getAllByTestId('creator-follow').map(({ textContent }) => textContent);
const sent = () => server.lines().filter((line) => line.includes('/follow'));

it('follows one creator at a time, and changes the button once the server has agreed', async () => {
  const answer = server.hold('1/follow');
  await open();
  await follow(0);
  await follow(1);
  expect(buttons()).toEqual(['Follow', 'Follow']);
  await act(async () => answer(null));
  await screen.findByText('Unfollow');
  expect(buttons()).toEqual(['Unfollow', 'Follow']);
  expect(screen.getByText('13')).toBeTruthy();
  await follow(1);
  expect(sent()).toHaveLength(1);
  await act(() => vi.advanceTimersByTimeAsync(1000));
  await follow(0);
  expect(sent().map((line) => line.split(' ')[0])).toEqual(['POST', 'DELETE']);
});

it('changes the profile with the list, though its own details fail or lag behind', async () => {
  server.answer('1/details', { creatorDetails: creator(1), data: [], isTruncated: false });
  server.answer('1/follow', null);
  await open();
  fireEvent.click(screen.getByText('Creator 1'));
  await vi.waitFor(() => expect(buttons()).toHaveLength(3));
  await follow(2);
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(buttons()).toEqual(['Unfollow', 'Follow', 'Unfollow']);
  server.refuse('1/details');
  await follow(2);
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(buttons()).toEqual(['Follow', 'Follow', 'Follow']);
});

it('skips nobody on the next page after following some of those who are not followed', async () => {
  filter.isOn = true;
  server.answer('creator-details', { data: [creator(1), creator(2)], isTruncated: true });
  server.answer('1/follow', null);
  await open();
  await follow(0);
  fireEvent.click(screen.getByText('More'));
  await vi.waitFor(() => expect(server.lines().at(-1)).toContain('offset=1&'));
  act(() => void AppEvents.fire('creatorsEconomy:refresh'));
  await act(() => vi.advanceTimersByTimeAsync(1000));
  // The page that the refresh has interrupted follows, and skips nobody either.
  expect(server.lines().at(-1)).toContain('offset=2&');
  expect(server.lines().at(-2)).toContain('offset=0&');
});

it.each([
  ['has failed', () => server.refuse('1/follow')],
  ['was refused within a success', () => server.answer('1/follow', { status: false })],
])('shows an error when following %s', async (_what, prepare) => {
  prepare();
  await open();
  await follow(0);
  await vi.waitFor(() => expect(server.showAlert).toHaveBeenCalledTimes(1));
  expect(buttons()).toEqual(['Follow', 'Follow']);
});

it('keeps a profile clear of the system’s bar, although the page beneath needs no room for it', async () => {
  await open(48);
  fireEvent.click(screen.getByText('Creator 1'));
  expect((await screen.findByTestId('appModal')).style.paddingBottom).toBe('48px');
});

it.each([
  [[2], 'creator-details?followingStatusFilter=2&offset=10&fetchCount=10'],
  [[1, 2], 'creator-details?offset=10&fetchCount=10'],
])('filters by %o', async (followingStatus, address) => {
  await getCreatorsList({ offset: 10, followingStatus });
  expect(server.sent[0].url.endsWith(address)).toBe(true);
});
