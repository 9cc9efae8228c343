import { act, renderHook, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { session } from '../../core/session/session';
import { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import { CorpUser } from '../../models/user/CorpUser';
import { changeOwnUser } from '../../models/user/changeOwnUser';
import { noFilter } from './feedFilters';
import { useBuzzFeed } from './useBuzzFeed';

const server = fakeServer();
let isAtTop = true;
beforeEach(() => {
  isAtTop = true;
  session.setAppUser(new CorpUser({ userId: 7 }) as any);
});

const scrolling = { scrollToTop: () => {}, isAtTop: () => isAtTop };
const view = { sortBy: 5, order: 'desc', ...scrolling } as const;
const question = { contextId: 0, buzzType: 1, isModuleLevel: false, ...view };
const posts = (first: number, createdBy: number, status: number) => ({
  buzzPosts: Array.from({ length: 10 }, (_, index) => ({ buzzPostId: first + index, createdBy, status })),
});
const offsets = () =>
  server.sent.filter(({ path }) => path === 'api/buzz/getBuzzPosts').map(({ body }) => body.skipCount);

it('skips pages of other people’s drafts, and starts from the top after a refresh', async () => {
  const pages = [posts(100, 7, 1), posts(200, 8, 1), posts(300, 8, 2), { buzzPosts: [] }];
  server.answer('getBuzzPosts', ({ body }) => pages[body.skipCount / 10]);
  const { result } = renderHook(() => useBuzzFeed({ ...question, filter: noFilter(0) }));
  await waitFor(() => expect(result.current.posts.items).toHaveLength(10));
  act(() => result.current.posts.loadNextPage());
  await waitFor(() => expect(result.current.posts.items).toHaveLength(20));
  act(() => result.current.posts.loadNextPage());
  await waitFor(() => expect(result.current.posts.hasMore).toBe(false));
  expect(offsets()).toEqual([0, 10, 20, 30]);

  await act(() => result.current.posts.refresh());
  act(() => result.current.posts.loadNextPage());
  await waitFor(() => expect(result.current.posts.items).toHaveLength(20));
  expect(offsets().slice(4)).toEqual([0, 10, 20]);
});

it.each([
  [
    'goes on after as many new posts as a page holds',
    (offset: number, isLater: boolean) => offset - (isLater ? 10 : 0),
    30,
    [0, 10, 20, 30, 40],
  ],
  ['ends with a server that knows only one page', () => 0, 10, [0, 10, 20]],
])('%s', async (_, startOf, count, asked) => {
  let isLater = false;
  server.answer('getBuzzPosts', ({ body }) => {
    const start = startOf(body.skipCount, isLater);
    return start < 30 ? posts(100 + start, 7, 2) : { buzzPosts: [] };
  });
  const { result } = renderHook(() => useBuzzFeed({ ...question, contextId: count, filter: noFilter(0) }));
  await waitFor(() => expect(result.current.posts.items).toHaveLength(10));
  isLater = true;
  while (result.current.posts.hasMore) {
    act(() => result.current.posts.loadNextPage());
    await waitFor(() => expect(result.current.posts.isLoadingNextPage).toBe(false));
  }
  expect(result.current.posts.items).toHaveLength(count);
  expect(offsets()).toEqual(asked);
});

it('marks a post as read that was opened elsewhere', async () => {
  server.answer('getBuzzPosts', {
    buzzPosts: [5, 6].map((buzzPostId) => ({ buzzPostId, status: 2, isUnRead: true })),
  });
  const { result } = renderHook(() => useBuzzFeed({ ...question, contextId: 8, filter: noFilter(0) }));
  await waitFor(() => expect(result.current.posts.items).toHaveLength(2));
  act(() => AppEvents.fire('feed:counted', new BuzzPostItem({ buzzPostId: 5, isUnRead: true })));
  await waitFor(() =>
    expect(result.current.posts.items.map(({ isUnRead }) => isUnRead)).toEqual([false, true]),
  );
});

it('shows the user’s new name and picture on their posts, and keeps the reading place', async () => {
  const own = {
    buzzPostId: 5,
    createdBy: 7,
    status: 2,
    authorName: 'Mila Berg',
    authorProfileImage: 'old.png',
  };
  const other = { buzzPostId: 6, createdBy: 8, status: 2, authorName: 'Kofi Mensah' };
  server.answer('getBuzzPosts', { buzzPosts: [own, other] });
  const { result } = renderHook(() => useBuzzFeed({ ...question, contextId: 9, filter: noFilter(0) }));
  await waitFor(() => expect(result.current.posts.items).toHaveLength(2));
  act(() =>
    changeOwnUser(session.getAppUser(), { firstName: 'Mila', lastName: 'Holm', userImage: 'new.png' }),
  );
  await waitFor(() =>
    expect(result.current.posts.items).toMatchObject([
      { authorName: 'Mila Holm', authorProfileImage: 'new.png' },
      { authorName: 'Kofi Mensah' },
    ]),
  );
  expect(offsets()).toEqual([0]);
});

it.each([
  ['after a notification', 'announcedPost', 10],
  ['after a long absence', 'cameBackAfterLong', 16],
] as const)('%s, news come to readers at the top and move nobody else', async (_, change, contextId) => {
  server.answer('getBuzzPosts', posts(100, 8, 2));
  const { result } = renderHook(() => useBuzzFeed({ ...question, contextId, filter: noFilter(0) }));
  await waitFor(() => expect(result.current.posts.items).toHaveLength(10));
  server.answer('getBuzzPosts', posts(99, 8, 2));
  isAtTop = false;
  act(() => fireRefreshEvents(change));
  act(() => result.current.showNews());
  expect(offsets()).toEqual([0]);
  isAtTop = true;
  act(() => result.current.showNews());
  await waitFor(() => expect(result.current.posts.items[0].buzzPostId).toBe(99));
  act(() => result.current.showNews());
  expect(offsets()).toEqual([0, 0]);
});

it('loads announced news again after a lost connection', async () => {
  isAtTop = true;
  server.answer('getBuzzPosts', posts(100, 8, 2));
  const { result } = renderHook(() => useBuzzFeed({ ...question, contextId: 14, filter: noFilter(0) }));
  await waitFor(() => expect(result.current.posts.items).toHaveLength(10));
  const takeBack = server.refuse('getBuzzPosts');
  act(() => AppEvents.fire('feed:announced'));
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalled());
  takeBack();
  server.answer('getBuzzPosts', posts(99, 8, 2));
  act(() => session.setOnlineStatus(false));
  act(() => session.setOnlineStatus(true));
  await waitFor(() => expect(result.current.posts.items[0].buzzPostId).toBe(99));
});

it('brings news that got lost when readers came to the top, once they are there again', async () => {
  isAtTop = false;
  server.answer('getBuzzPosts', posts(100, 8, 2));
  const { result } = renderHook(() => useBuzzFeed({ ...question, contextId: 17, filter: noFilter(0) }));
  await waitFor(() => expect(result.current.posts.items).toHaveLength(10));
  act(() => AppEvents.fire('feed:announced'));
  const takeBack = server.refuse('getBuzzPosts');
  isAtTop = true;
  act(() => result.current.showNews());
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalled());
  takeBack();
  server.answer('getBuzzPosts', posts(99, 8, 2));
  // An iPhone's list also scrolls at its top: it must not ask a server that fails again and again.
  act(() => result.current.showNews());
  await act(() => new Promise((done) => setTimeout(done)));
  expect(offsets()).toEqual([0, 0]);
  for (isAtTop of [false, true]) act(() => result.current.showNews());
  await waitFor(() => expect(result.current.posts.items[0].buzzPostId).toBe(99));
});

it('after a lost reply, moves nobody further down: the reload waits until they are back at the top', async () => {
  server.answer('getBuzzPosts', posts(100, 8, 2));
  const { result } = renderHook(() => useBuzzFeed({ ...question, contextId: 15, filter: noFilter(0) }));
  await waitFor(() => expect(result.current.posts.items).toHaveLength(10));
  isAtTop = false;
  const reconnect = () => {
    act(() => session.setOnlineStatus(false));
    act(() => session.setOnlineStatus(true));
  };
  const takeBack = server.refuse('getBuzzPosts');
  act(() => AppEvents.fire('refreshFeed'));
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  reconnect();
  await act(() => new Promise((done) => setTimeout(done)));
  expect(offsets()).toHaveLength(2);
  isAtTop = true;
  act(() => result.current.showNews());
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(2));
  takeBack();
  server.answer('getBuzzPosts', posts(99, 8, 2));
  reconnect();
  await waitFor(() => expect(result.current.posts.items[0].buzzPostId).toBe(99));

  // What people have changed themselves is shown at once, or else as soon as they are at the top.
  isAtTop = false;
  server.answer('getBuzzPosts', posts(98, 8, 2));
  act(() => AppEvents.fire('refreshFeed'));
  await waitFor(() => expect(result.current.posts.items[0].buzzPostId).toBe(98));
  server.refuse('getBuzzPosts');
  act(() => AppEvents.fire('refreshFeed'));
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(3));
  server.answer('getBuzzPosts', posts(97, 8, 2));
  isAtTop = true;
  act(() => result.current.showNews());
  await waitFor(() => expect(result.current.posts.items[0].buzzPostId).toBe(97));
});

it('moves nobody who has scrolled on while news were loading, and brings them later', async () => {
  server.answer('getBuzzPosts', posts(100, 8, 2));
  const { result } = renderHook(() => useBuzzFeed({ ...question, contextId: 11, filter: noFilter(0) }));
  await waitFor(() => expect(result.current.posts.items).toHaveLength(10));
  const reply = server.hold('getBuzzPosts');
  for (const sent of [2, 3]) {
    act(() => AppEvents.fire('feed:announced'));
    await waitFor(() => expect(offsets()).toHaveLength(sent));
  }
  isAtTop = false;
  act(() => result.current.showNews());
  await act(async () => reply(posts(99, 8, 2)));
  expect(result.current.posts.items[0].buzzPostId).toBe(100);
  isAtTop = true;
  act(() => result.current.showNews());
  await waitFor(() => expect(result.current.posts.items[0].buzzPostId).toBe(99));
});

it('loads the next page of another feed while news of the last one are still under way', async () => {
  isAtTop = true;
  server.answer('getBuzzPosts', ({ body }) => posts(100 + body.skipCount, 8, 2));
  const { result, rerender } = renderHook(
    (contextId) => useBuzzFeed({ ...question, contextId, filter: noFilter(0) }),
    { initialProps: 12 },
  );
  await waitFor(() => expect(result.current.posts.items).toHaveLength(10));
  server.hold('getBuzzPosts');
  act(() => AppEvents.fire('feed:announced'));
  await waitFor(() => expect(offsets()).toHaveLength(2));
  server.answer('getBuzzPosts', posts(100, 8, 2));
  rerender(13);
  await waitFor(() => expect(result.current.posts.items).toHaveLength(10));
  isAtTop = false;
  const reply = server.hold('getBuzzPosts');
  act(() => result.current.posts.loadNextPage());
  await waitFor(() => expect(offsets()).toHaveLength(4));
  act(() => result.current.showNews());
  await act(async () => reply(posts(110, 8, 2)));
  expect(result.current.posts.items).toHaveLength(20);
});

it('shows what people have changed themselves, even if others post and they scroll on while it loads', async () => {
  server.answer('getBuzzPosts', posts(100, 8, 2));
  const { result } = renderHook(() => useBuzzFeed({ ...question, contextId: 18, filter: noFilter(0) }));
  await waitFor(() => expect(result.current.posts.items).toHaveLength(10));
  const reply = server.hold('getBuzzPosts');
  for (const [index, event] of (['refreshFeed', 'feed:announced'] as const).entries()) {
    act(() => AppEvents.fire(event));
    await waitFor(() => expect(offsets()).toHaveLength(index + 2));
  }
  isAtTop = false;
  act(() => result.current.showNews());
  await act(async () => reply(posts(99, 8, 2)));
  await waitFor(() => expect(result.current.posts.items[0].buzzPostId).toBe(99));
});

it.each([
  ['loads', 19, () => server.answer('getBuzzPosts', posts(99, 7, 2))],
  ['can’t be loaded', 20, () => server.refuse('getBuzzPosts')],
])('leads people to their new post with a single request, even if it %s', async (_, contextId, answer) => {
  server.answer('getBuzzPosts', ({ body }) => posts(100 + body.skipCount, 8, 2));
  const scrollToTop = vi.fn();
  const { result } = renderHook(() =>
    useBuzzFeed({ ...question, contextId, filter: noFilter(0), scrollToTop }),
  );
  await waitFor(() => expect(result.current.posts.items).toHaveLength(10));
  act(() => result.current.posts.loadNextPage());
  await waitFor(() => expect(result.current.posts.items).toHaveLength(20));
  answer();
  act(() => fireRefreshEvents('publishedPost'));
  await waitFor(() => expect(scrollToTop).toHaveBeenCalledTimes(1));
  expect(offsets()).toEqual([0, 10, 0]);
});

it('news come where a new filter has led to the top, and hold up no next page once people read on', async () => {
  server.answer('getBuzzPosts', ({ body }) => posts(100 + body.skipCount, 8, 2));
  const { result } = renderHook(() => useBuzzFeed({ ...question, contextId: 21, filter: noFilter(0) }));
  await waitFor(() => expect(result.current.posts.items).toHaveLength(10));
  isAtTop = false;
  act(() => result.current.showNews());
  isAtTop = true;
  const takeBack = server.answer('getBuzzPosts', new Promise(() => {}));
  act(() => AppEvents.fire('feed:announced'));
  await waitFor(() => expect(offsets()).toEqual([0, 0]));
  takeBack();
  isAtTop = false;
  act(() => result.current.showNews());
  act(() => result.current.posts.loadNextPage());
  await waitFor(() => expect(result.current.posts.items).toHaveLength(20));
});

it.each([
  ['changed post', 'savedPost', 22],
  ['new post', 'publishedPost', 23],
] as const)(
  'a %s whose reload a lost connection has ended moves nobody who has read on',
  async (_, change, contextId) => {
    server.answer('getBuzzPosts', posts(100, 7, 2));
    const scrollToTop = vi.fn();
    const { result } = renderHook(() =>
      useBuzzFeed({ ...question, contextId, filter: noFilter(0), scrollToTop }),
    );
    await waitFor(() => expect(result.current.posts.items).toHaveLength(10));
    server.hold('getBuzzPosts');
    act(() => fireRefreshEvents(change));
    await waitFor(() => expect(offsets()).toHaveLength(2));
    await act(async () => session.setOnlineStatus(false));
    scrollToTop.mockClear();
    isAtTop = false;
    act(() => result.current.showNews());
    act(() => session.setOnlineStatus(true));
    await act(() => new Promise((done) => setTimeout(done)));
    expect(offsets()).toHaveLength(2);
    expect(scrollToTop).not.toHaveBeenCalled();
  },
);
