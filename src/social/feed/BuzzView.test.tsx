import { act, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { session } from '../../core/session/session';
import { CorpUser } from '../../models/user/CorpUser';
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
