import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, it, onTestFinished, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeStack } from '../../../test/fakeStack';
import { signInWith } from '../../../test/signInWith';
import { RouteNames } from '../../shell/RouteNames';
import { useLearningContent } from '../learningContent/useLearningContent';
import { ExploreSearchView } from './ExploreSearchView';

vi.mock('../ExploreSearchNavigator', () => ({
  ExploreSearchNavigator() {
    useLearningContent({ isPresetFixed: false });
    return null;
  },
}));

const server = fakeServer({ searchServiceUrl: 'https://search.test/' });
const frame = { x: 0, y: 0, width: 390, height: 844 };
const insets = { top: 0, bottom: 0, left: 0, right: 0 };

it('opens a suggested module that takes longer to load than the search waits for more letters', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  signInWith({});
  server.answer('autocomplete', []);
  server.answer('suggest', [{ title: 'Modules', data: [{ id: 5, name: 'Knots for all' }] }]);
  const settle = server.hold('getModuleDetailsSummary');
  const { navigation } = fakeStack(RouteNames.SEARCH_VIEW);
  render(
    <SafeAreaProvider initialMetrics={{ frame, insets }}>
      <ExploreSearchView navigation={navigation} route={{ key: 'a', name: 'a', params: {} }} />
    </SafeAreaProvider>,
  );
  const wait = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
  fireEvent.change(screen.getByTestId('search-input'), { target: { value: 'knots' } });
  await wait(500);
  fireEvent.click(screen.getByText('Knots for all'));
  await wait(3000);
  await act(() => settle({ moduleId: 5, moduleType: 1 }));
  await wait(0);
  expect(navigation.navigate).toHaveBeenCalledTimes(1);
});
