import { act, render, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { AppEvents } from '../../core/events/AppEvents';
import { session } from '../../core/session/session';
import { CorpUser } from '../../models/user/CorpUser';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { queryClient } from '../../ui/lists/queryClient';
import { BuzzListView } from './BuzzListView';

const server = fakeServer();
afterEach(() => {
  queryClient.clear();
  vi.restoreAllMocks();
});

it.each([
  ['see where the feed begins', 133, 'New'],
  ['read further down', -500, 'Old'],
])('on a skill’s page, news reach people who %s: %s', async (_, top, shown) => {
  session.setAppUser(new CorpUser({ userId: 7 }) as any);
  const answer = (buzzPostId: number, buzzPostContent: string) =>
    server.answer('getBuzzPosts', { buzzPosts: [{ buzzPostId, buzzPostContent, status: 2 }] });
  answer(1, 'Old');
  render(<BuzzListView isInsideSkill contextId={5} navigation={fakeNavigation()} />);
  await screen.findByText('Old');
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockReturnValue({ top } as DOMRect);
  answer(2, 'New');
  await act(async () => AppEvents.fire('feed:announced'));
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  expect(await screen.findByText(shown)).toBeTruthy();
});
