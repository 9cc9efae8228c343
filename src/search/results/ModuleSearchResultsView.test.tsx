import { render, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { ModuleSearchResultsView } from './ModuleSearchResultsView';

const server = fakeServer();

it('finds only modules of the given skill, also with the plain search', async () => {
  signInWith({}, { isNLPSearchEnabled: () => false });
  server.answer('', []);
  render(
    <ModuleSearchResultsView
      searchText=""
      skillId={14}
      navigation={fakeNavigation({ setOptions: vi.fn(), getState: () => ({ routeNames: [] }) })}
    />,
  );
  await waitFor(() => expect(server.bodyOf('safesearch')).toMatchObject({ skillId: 14 }));
});
