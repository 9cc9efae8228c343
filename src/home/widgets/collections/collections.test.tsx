import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { session } from '../../../core/session/session';
import { buildSettings } from '../../../platform/buildSettings';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { queryClient } from '../../../ui/lists/queryClient';
import { GlitrunLearningWidget } from './GlitrunLearningWidget';

const navigation = fakeNavigation({ navigate: vi.fn() });
const server = fakeServer();

beforeEach(() => signInWith({}, { userId: 7, dbPointer: 'Glitrun' }));
afterEach(() => queryClient.clear());

const collection = (id: number, collectionType: number, more = {}) => ({
  id,
  collectionType,
  name: `collection ${id}`,
  ...more,
});

it('narrows the collections down to one kind', async () => {
  server.answer('', [
    collection(1, 1, { moduleTagName: 'sea' }),
    collection(2, 1),
    collection(3, 2),
    collection(4, 0),
  ]);
  render(<GlitrunLearningWidget navigation={navigation} />);
  fireEvent.click(await screen.findByText('ALL COLLECTIONS (4)'));
  fireEvent.click(await screen.findByText('Open to all (2)'));
  expect(screen.queryByText('collection 3')).toBeNull();
  fireEvent.click(screen.getByText('collection 1'));
  expect(navigation.navigate.mock.calls[0][1]).toMatchObject({ searchText: 'tag:sea' });
});

it('offers no choice between kinds when there is only one', async () => {
  // The service has a host of its own, and wants to know who asks.
  vi.spyOn(buildSettings, 'COURSE_COLLECTIONS_URL', 'get').mockReturnValue('https://courses.test/');
  session.storeUserToken('token');
  server.answer('https://courses.test/', ({ headers }) =>
    headers['Access-Token'] ? [collection(1, 1), collection(2, 0)] : new Response('', { status: 401 }),
  );
  render(<GlitrunLearningWidget navigation={navigation} />);
  await screen.findByText('collection 2');
  expect(screen.queryByText(/ALL COLLECTIONS/)).toBeNull();
});
