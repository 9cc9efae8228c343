import { fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, it, vi } from 'vitest';
import { fakeStack } from '../../test/fakeStack';
import { signInWith } from '../../test/signInWith';
import { RouteNames } from '../shell/RouteNames';
import { SearchHeader } from './SearchHeader';

const frame = { x: 0, y: 0, width: 390, height: 844 };
const insets = { top: 0, bottom: 0, left: 0, right: 0 };

it('hands over what was searched for before the screen below was ready, and nothing it was opened with', () => {
  signInWith({});
  const { navigation } = fakeStack('HomeView', RouteNames.SEARCH_VIEW);
  const header = (params: object) => (
    <SafeAreaProvider initialMetrics={{ frame, insets }}>
      <SearchHeader navigation={navigation} route={{ key: '', name: '', params }} />
    </SafeAreaProvider>
  );
  const triggerSearch = vi.fn();
  const opened = { searchText: 'tag:knots' };
  const { rerender, unmount } = render(header(opened));
  rerender(header({ ...opened, triggerSearch }));
  expect(triggerSearch).not.toHaveBeenCalled();
  unmount();

  const early = render(header({}));
  const field = screen.getByTestId('search-input');
  fireEvent.change(field, { target: { value: 'ropes' } });
  fireEvent.keyDown(field, { key: 'Enter' });
  early.rerender(header({ searchText: 'ropes', triggerSearch }));
  early.rerender(header({ searchText: 'ropes', triggerSearch: (text: string) => triggerSearch(text) }));
  expect(triggerSearch.mock.calls).toEqual([['ropes']]);
});
