import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { useEffect } from 'react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { LearnerModule } from '../../models/module/LearnerModule';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { ModuleUsersTabView } from './ModuleUsersTabView';

vi.mock('../../ui/lists/List', () => ({
  List: ({ items, renderItem, loadNextPage }: any) => {
    // A list that doesn't fill its window asks for more after each page.
    useEffect(() => loadNextPage?.(), [loadNextPage]);
    return items.map((item: any) => <div key={item.userId}>{renderItem({ item })}</div>);
  },
}));

const server = fakeServer({ analyticsMicroServiceAPIUrl: 'https://api.test/' });
const navigation = fakeNavigation({ setParams: vi.fn() });
const learner = (userId: number, totalCount: number) => ({
  userId,
  userDisplayName: `Person ${userId}`,
  totalCount,
});
const draw = (moduleId: number, users?: { userId: number }[]) =>
  render(
    <ModuleUsersTabView moduleData={new LearnerModule({ moduleId })} navigation={navigation} users={users} />,
  );

it('shows and counts who has just joined, and no longer who has left', async () => {
  signInWith({});
  server.answer('getLearnerModuleAnalytics', [learner(1, 1)]);
  draw(5);
  await screen.findByText('Person 1');
  server.answer('getLearnerModuleAnalytics', [learner(1, 2), learner(2, 2)]);
  act(() => AppEvents.fire('refreshLearners'));
  await screen.findByText('Person 2');
  expect(navigation.setParams).toHaveBeenLastCalledWith({ learnersCount: 2 });
  server.answer('getLearnerModuleAnalytics', [learner(1, 1)]);
  act(() => AppEvents.fire('removeUnEnrolledModule', { moduleId: 5 }));
  await waitFor(() => expect(screen.queryByText('Person 2')).toBeNull());
});

it('can be tried again when it could not look for a class’s people on the next page', async () => {
  signInWith({});
  server.answer('offset=0', [learner(1, 2)]);
  const recover = server.refuse('offset=1');
  draw(6, [{ userId: 2 }]);
  const retry = await screen.findByText('Try again');
  recover();
  server.answer('offset=1', [learner(2, 2)]);
  fireEvent.click(retry);
  await screen.findByText('Person 2');
});

it('looks for a class’s people among thousands in large steps, and only until all are found', async () => {
  signInWith({});
  server.answer('getLearnerModuleAnalytics', ({ url }) => {
    const { searchParams } = new URL(url);
    const [offset, count] = ['offset', 'fetchCount'].map((key) => Number(searchParams.get(key)));
    return Array.from({ length: count }, (_, index) => learner(offset + index, 3000));
  });
  draw(7, [{ userId: 3 }, { userId: 150 }]);
  await screen.findByText('Person 150');
  await act(() => new Promise((done) => setTimeout(done, 50)));
  expect(server.sent.map(({ url }) => url.match(/offset=\d+&fetchCount=\d+/)?.[0])).toEqual([
    'offset=0&fetchCount=20',
    'offset=20&fetchCount=100',
    'offset=120&fetchCount=100',
  ]);
});
