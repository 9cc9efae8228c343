import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { ModuleSelectionScreen } from './ModuleSelectionScreen';

const server = fakeServer({ searchServiceMicroServiceAPIUrl: 'https://search.test/' });
beforeEach(() => signInWith({}, { userId: 2 }));

it('keeps what is picked through a new search', async () => {
  const found = (name: string, moduleId: number) => ({
    results: [{ moduleId, name, moduleType: 1 }],
    totalRecordsCount: 1,
    facets: [],
  });
  server.answer('getAllProviders', []);
  server.answer('nlpsearch', ({ body }) => (body.stringParameter ? found('Ropes', 2) : found('Blades', 1)));
  let header: Record<string, any> = {};
  const navigation = fakeNavigation({
    setParams: (params: object) => {
      header = { ...header, ...params };
    },
    goBack: vi.fn(),
  });
  const setModulesList = vi.fn();
  const route = { key: '', name: '', params: { setModulesList } };
  render(<ModuleSelectionScreen navigation={navigation} route={route} />);
  await screen.findByText('Blades');
  expect(server.bodyOf('nlpsearch')).toMatchObject({
    pageSize: 51,
    skipCount: 0,
    filters: [{ fieldName: 'MODULE_TYPE', options: [{ value: 'self-paced' }] }],
  });
  fireEvent.click(screen.getByText('Select'));

  act(() => header.onSubmit('ropes'));
  await screen.findByText('Ropes');
  fireEvent.click(screen.getByText('Select'));
  fireEvent.click(screen.getByTestId('modules-add'));
  await waitFor(() => expect(navigation.goBack).toHaveBeenCalled());
  expect(setModulesList.mock.calls[0][0].map(({ moduleId }: any) => moduleId)).toEqual([1, 2]);
});
