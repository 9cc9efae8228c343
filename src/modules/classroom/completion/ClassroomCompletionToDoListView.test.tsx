import { act, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { ClassroomCompletionToDoListView } from './ClassroomCompletionToDoListView';

const server = fakeServer();

it('lists the classes of the next day when the app comes back with the list open', async () => {
  signInWith({}, { userId: 7 });
  server.answer('getBatchesToComplete', { totalCount: 0, batchList: [] });
  const route: any = { key: 'classes', name: 'Classes' };
  render(<ClassroomCompletionToDoListView navigation={fakeNavigation({})} route={route} />);
  await screen.findByText('There’s nothing to complete right now.');
  server.answer('getBatchesToComplete', { totalCount: 1, batchList: [{ batchId: 1, moduleName: 'Knots' }] });
  act(() => fireRefreshEvents('cameBackAfterLong'));
  await screen.findByText('Knots');
  expect(screen.queryByText(/^\w+:$/), 'a batch without a name').toBeNull();
});
