import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeTray } from '../../../test/fakeTray';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { session } from '../../core/session/session';
import { notificationEventTypes as types } from '../../models/notificationEventTypes';
import { CorpUser } from '../../models/user/CorpUser';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { queryClient } from '../../ui/lists/queryClient';
import { BuzzView } from './BuzzView';

const server = fakeServer();

vi.mock('@react-navigation/native', async (load) => ({
  ...(await load<object>()),
  useIsFocused: () => true,
}));

const route = { key: 'a', name: 'BUZZ_VIEW', params: { buzzDetails: { buzzPostId: 5 } } } as any;
const comment = (commentId: number, textComment: string, replyCount = 0) => ({
  commentId,
  textComment,
  authorId: 8,
  replyCount,
});
beforeEach(() => {
  queryClient.clear();
  session.setAppUser(new CorpUser({ userId: 7 }) as any);
  server.answer('getBuzzPostDetails/5', { buzzPost: { buzzPostId: 5, status: 2, buzzPostContent: 'Soup?' } });
});

it('shows what colleagues have answered to an open post during a long absence', async () => {
  server.answer('getBuzzPostComments/5', { buzzPostComments: [comment(1, 'Yes please')] });
  render(<BuzzView navigation={fakeNavigation({})} route={route} />);
  await screen.findByText('Yes please');
  server.answer('getBuzzPostComments/5', {
    buzzPostComments: [comment(1, 'Yes please'), comment(2, 'Lentils')],
  });
  act(() => fireRefreshEvents('cameBackAfterLong'));
  expect(await screen.findByText('Lentils')).toBeTruthy();
});

it('reports no failure when a comment with replies was deleted meanwhile', async () => {
  server.answer('getBuzzPostComments/5', { buzzPostComments: [comment(1, 'Yes please', 1)] });
  server.answer('getCommentReplies/1', [comment(2, 'Me too')]);
  render(<BuzzView navigation={fakeNavigation({})} route={route} />);
  await screen.findByText('Me too');
  const answer = server.hold('getBuzzPostComments/5');
  server.refuse('getCommentReplies/1', 404);
  act(() => fireRefreshEvents('cameBackAfterLong'));
  await waitFor(() => expect(screen.queryByText('Me too')).toBeNull());
  await act(() => answer({ buzzPostComments: [] }));
  await waitFor(() => expect(screen.queryByText('Yes please')).toBeNull());
  expect(server.showSnackbar).not.toHaveBeenCalled();
});

it('takes no comments while the server refuses to send the post', async () => {
  server.answer('getBuzzPostDetails/5', { status: false });
  render(<BuzzView navigation={fakeNavigation({})} route={route} />);
  expect(await screen.findByText('Try again')).toBeTruthy();
  expect(server.lines()).toEqual([expect.stringContaining('getBuzzPostDetails/5')]);
});

it('tells the feed the newest number of comments, even after the post was closed', async () => {
  const counts: number[] = [];
  AppEvents.bind('feed:counted', ({ textReplyCount }) => void counts.push(textReplyCount));
  const withCount = (textReplyCount: number) => ({ buzzPost: { buzzPostId: 5, status: 2, textReplyCount } });
  server.answer('getBuzzPostDetails/5', withCount(1));
  server.answer('getBuzzPostComments/5', { buzzPostComments: [comment(1, 'Yes please')] });
  const view = render(<BuzzView navigation={fakeNavigation({})} route={route} />);
  await screen.findByText('Yes please');
  const asked = () => server.lines().filter((line) => line.includes('getBuzzPostDetails')).length;
  const reload = async () => {
    const before = asked();
    const answer = server.hold('getBuzzPostDetails/5');
    act(() => fireRefreshEvents('cameBackAfterLong'));
    await waitFor(() => expect(asked()).toBe(before + 1));
    return answer;
  };
  const answers = [await reload(), await reload(), await reload()];
  await act(() => answers[0](withCount(2)));
  // These numbers can't wait for the later replies, which may get lost.
  await waitFor(() => expect(counts).toEqual([1, 2]));
  view.unmount();
  await act(() => answers[2](withCount(4)));
  await waitFor(() => expect(counts).toEqual([1, 2, 4]));
  await act(() => answers[1](withCount(3)));
  await act(() => new Promise((done) => setTimeout(done, 20)));
  expect(counts).toEqual([1, 2, 4]);
});

it('after a lost connection, loads the number of comments again together with them', async () => {
  const count = (textReplyCount: number) => {
    const buzzPost = { buzzPostId: 5, status: 2, textReplyCount };
    server.answer('getBuzzPostDetails/5', { buzzPost });
  };
  count(1);
  server.answer('getBuzzPostComments/5', { buzzPostComments: [comment(1, 'Yes please')] });
  render(<BuzzView navigation={fakeNavigation({})} route={route} />);
  await screen.findByText('Yes please');
  const lost = ['getBuzzPostDetails/5', 'getBuzzPostComments/5'].map((path) => server.refuse(path));
  act(() => fireRefreshEvents('cameBackAfterLong'));
  await screen.findByText('Try again');
  for (const takeBack of lost) takeBack();
  count(2);
  act(() => session.setOnlineStatus(false));
  act(() => session.setOnlineStatus(true));
  await screen.findByText('2 comments');
});

it('never says that there are no comments when the user’s first one may only be missing', async () => {
  server.answer('getBuzzPostComments/5', { buzzPostComments: [] });
  render(<BuzzView navigation={fakeNavigation({})} route={route} />);
  const nothingYet = CurrentLanguage.Language.buzz.emptyView.buzzCommentEmptyText;
  await screen.findByText(nothingYet);
  const takeBack = server.refuse('getBuzzPostComments/5');
  act(() => fireRefreshEvents('cameBackAfterLong'));
  const retry = await screen.findByText('Try again');
  expect(screen.queryByText(nothingYet)).toBeNull();
  takeBack();
  const answer = server.hold('getBuzzPostComments/5');
  fireEvent.click(retry);
  // On a slow line, a second press would restart the request.
  fireEvent.click(await screen.findByText('Loading…'));
  expect(screen.queryByText(nothingYet)).toBeNull();
  const asked = server.lines().filter((line) => line.includes('getBuzzPostComments/5'));
  expect(asked).toHaveLength(3);
  await act(() => answer({ buzzPostComments: [comment(1, 'Yes please')] }));
  expect(await screen.findByText('Yes please')).toBeTruthy();
});

it('offers to load replies again when the user’s own one may be missing', async () => {
  server.answer('getBuzzPostComments/5', { buzzPostComments: [comment(1, 'Yes please', 1)] });
  server.answer('getCommentReplies/1', [comment(2, 'Me too')]);
  render(<BuzzView navigation={fakeNavigation({})} route={route} />);
  await screen.findByText('Me too');
  const takeBack = server.refuse('getCommentReplies/1');
  act(() => fireRefreshEvents('cameBackAfterLong'));
  const retry = await screen.findByText('Try again');
  takeBack();
  server.answer('getCommentReplies/1', [comment(2, 'Me too'), comment(3, 'And me')]);
  fireEvent.click(retry);
  expect(await screen.findByText('And me')).toBeTruthy();
  expect(screen.queryByText('Try again')).toBeNull();
});

it('doesn’t ask to load replies again while they are loading', async () => {
  server.answer('getBuzzPostComments/5', { buzzPostComments: [comment(1, 'Yes please', 1)] });
  server.answer('getCommentReplies/1', [comment(2, 'Me too')]);
  render(<BuzzView navigation={fakeNavigation({})} route={route} />);
  await screen.findByText('Me too');
  server.refuse('getBuzzPostComments/5');
  server.refuse('getCommentReplies/1');
  act(() => fireRefreshEvents('cameBackAfterLong'));
  const retry = await screen.findByText('Try again');
  server.answer('getBuzzPostComments/5', { buzzPostComments: [comment(1, 'Yes, please', 1)] });
  const answer = server.hold('getCommentReplies/1');
  fireEvent.click(retry);
  await screen.findByText('Yes, please');
  expect(screen.queryByText('Try again')).toBeNull();
  await act(() => answer([comment(2, 'Me, too')]));
  expect(await screen.findByText('Me, too')).toBeTruthy();
});

it('no longer asks to try again once the post turns out to be deleted', async () => {
  const { buzz, common } = CurrentLanguage.Language;
  server.showSnackbar.mockImplementation(Snackbar.show);
  const showAlert = vi.spyOn(AppAlert, 'show').mockReturnValue();
  server.answer('getBuzzPostComments/5', { buzzPostComments: [comment(1, 'Yes please')] });
  render(<BuzzView navigation={fakeNavigation({})} route={route} />);
  await screen.findByText('Yes please');
  Snackbar.show({ text: buzz.alert.commentNotSent });
  server.refuse('getBuzzPostDetails/5', 400, { errorCode: 1 });
  act(() => fireRefreshEvents('cameBackAfterLong'));
  await waitFor(() => expect(showAlert).toHaveBeenCalled());
  expect(server.showSnackbar).toHaveBeenCalledWith(
    expect.objectContaining({ text: common.emptyView.sorryWeAreLost }),
  );
  for (const text of [buzz.alert.commentNotSent, common.emptyView.sorryWeAreLost]) {
    expect(Snackbar.isShown(text)).toBe(false);
  }
});

it('removes the phone’s notifications about a post once it is there', async () => {
  const others = [
    { eventType: types.BUZZ_POST_CREATED, entityId: 6 },
    { eventType: types.MODULE_ASSIGNED, entityId: 5 },
  ];
  const tray = fakeTray(
    { eventType: types.BUZZ_POST_CREATED, entityId: '5' },
    { eventType: types.BUZZ_POST_COMMENT_RECEIVED, entityId: 70, eventData: { buzzPostId: 5 } },
    ...others,
  );
  const answer = server.hold('getBuzzPostDetails/5');
  render(<BuzzView navigation={fakeNavigation({})} route={route} />);
  await waitFor(() => expect(server.sent).toHaveLength(1));
  expect(tray.shown).toHaveLength(4);
  await act(() => answer({ buzzPost: { buzzPostId: 5, status: 2 } }));
  await waitFor(() => expect(tray.shown).toEqual(others));
});
