import { act, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { session } from '../../core/session/session';
import { CorpUser } from '../../models/user/CorpUser';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { BuzzView } from './BuzzView';

const server = fakeServer();

vi.mock('@react-navigation/native', async (load) => ({
  ...(await load<object>()),
  useIsFocused: () => true,
}));

it('shows what colleagues have answered to an open post during a long absence', async () => {
  session.setAppUser(new CorpUser({ userId: 7 }) as any);
  const comment = (commentId: number, textComment: string) => ({ commentId, textComment, authorId: 8 });
  server.answer('getBuzzPostDetails/5', { buzzPost: { buzzPostId: 5, status: 2, buzzPostContent: 'Soup?' } });
  server.answer('getBuzzPostComments/5', { buzzPostComments: [comment(1, 'Yes please')] });
  const route = { key: 'a', name: 'BUZZ_VIEW', params: { buzzDetails: { buzzPostId: 5 } } } as any;
  render(<BuzzView navigation={fakeNavigation({})} route={route} />);
  await screen.findByText('Yes please');
  server.answer('getBuzzPostComments/5', {
    buzzPostComments: [comment(1, 'Yes please'), comment(2, 'Lentils')],
  });
  act(() => fireRefreshEvents('cameBackAfterLong'));
  expect(await screen.findByText('Lentils')).toBeTruthy();
});
