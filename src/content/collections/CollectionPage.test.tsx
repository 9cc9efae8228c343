import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { queryClient } from '../../ui/lists/queryClient';
import { CollectionPage } from './CollectionPage';

const server = fakeServer({ journeyServiceUrl: 'https://collections.test/' });
const none = { x: 0, y: 0, width: 400, height: 800, top: 0, right: 0, bottom: 0, left: 0 };
const option = (id: string) => ({ id, label: id, value: id });

beforeEach(() => signInWith({}));
afterEach(() => queryClient.clear());

it('searches by the selected tab, sort, filter and text', async () => {
  server.answer('learner-search-V2', {
    items: [{ id: 1, name: 'At sea', metaData: '{}' }],
    hasNextPage: false,
  });
  server.answer('filters-V2', [
    { id: 'collectionType', label: 'type', options: [option('imported')] },
    { id: 'status', label: 'status', options: [option('begun')] },
  ]);
  const navigation = fakeNavigation({ setParams: vi.fn(), navigate: vi.fn() });
  render(
    <SafeAreaProvider initialMetrics={{ frame: none, insets: none }}>
      <CollectionPage navigation={navigation} />
    </SafeAreaProvider>,
  );
  await screen.findByText('At sea');
  expect(server.bodyOf('search-V2')).toMatchObject({
    fetchCount: 12,
    orderBy: 'recency',
    orderByType: 'desc',
    filters: [{}],
  });

  fireEvent.click(await screen.findByText('Imported'));
  fireEvent.click(screen.getByText('Sort'));
  fireEvent.click(await screen.findByText('Name: Z to A'));
  fireEvent.click(screen.getByText('Filter'));
  fireEvent.click(await screen.findByText(/begun/i));
  fireEvent.click(screen.getByText('Apply'));
  const { onChangeText } = navigation.setParams.mock.calls
    .map(([params]) => params)
    .find((one) => one.onChangeText);
  act(() => onChangeText('sea'));
  await vi.waitFor(() => expect(server.bodyOf('search-V2').searchText).toBe('sea'));
  expect(server.bodyOf('search-V2')).toMatchObject({
    offset: 0,
    orderBy: 'alphabetical',
    orderByType: 'desc',
    filters: [
      { id: 'status', options: [{ id: 'begun' }] },
      { id: 'collectionType', options: [{ id: 'imported' }] },
    ],
  });
});
