import { act, render, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { AppEvents } from '../../core/events/AppEvents';
import { session } from '../../core/session/session';
import { CorpUser } from '../../models/user/CorpUser';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { IsPageAtTop } from '../../ui/IsPageAtTop';
import { queryClient } from '../../ui/lists/queryClient';
import { BuzzListView } from './BuzzListView';

const server = fakeServer();
afterEach(() => {
  queryClient.clear();
  vi.restoreAllMocks();
});

it('on a skill’s page, news wait until people are back at its top', async () => {
  session.setAppUser(new CorpUser({ userId: 7 }) as any);
  const answer = (buzzPostId: number, buzzPostContent: string) =>
    server.answer('getBuzzPosts', { buzzPosts: [{ buzzPostId, buzzPostContent, status: 2 }] });
  answer(1, 'Old');
  const page = (isAtTop: boolean) => (
    <IsPageAtTop value={isAtTop}>
      <BuzzListView isInsideSkill contextId={5} navigation={fakeNavigation()} />
    </IsPageAtTop>
  );
  const { rerender } = render(page(false));
  await screen.findByText('Old');
  answer(2, 'New');
  await act(async () => AppEvents.fire('feed:announced'));
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  expect(screen.queryByText('New')).toBeNull();
  rerender(page(true));
  await screen.findByText('New');
});
