import { act, render } from '@testing-library/react';
import { useContext } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, it, vi } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { fakeNavigation } from '../ui/gallery/fakeNavigation';
import { ExploreSearchView } from './ExploreSearchView';
import { SearchContext } from './SearchContext';

const searches: unknown[] = [];
vi.mock('./ExploreSearchNavigator', () => ({
  ExploreSearchNavigator() {
    const { searchText, skillId } = useContext(SearchContext);
    searches.push([searchText, skillId]);
    return null;
  },
}));

it('looks within the skill that it was opened for only while the text is still the same', () => {
  signInWith({});
  const header: { triggerSearch?: (text: string) => void } = {};
  const navigation = fakeNavigation({ setParams: (params: object) => Object.assign(header, params) });
  const params = { searchText: 'Knots', skillId: '7' };
  const frame = { x: 0, y: 0, width: 390, height: 844 };
  const insets = { top: 0, bottom: 0, left: 0, right: 0 };
  render(
    <SafeAreaProvider initialMetrics={{ frame, insets }}>
      <ExploreSearchView navigation={navigation} route={{ key: 'a', name: 'a', params }} />
    </SafeAreaProvider>,
  );
  expect(searches.at(-1)).toEqual(['Knots', '7']);
  act(() => header.triggerSearch!('Blades'));
  expect(searches.at(-1)).toEqual(['Blades', 0]);
});
