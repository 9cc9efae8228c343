import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, it } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { Journey } from '../Journey';
import { JourneyVerticalListView } from './JourneyVerticalListView';

const [NOT_STARTED, IN_PROGRESS] = [1, 2];
const none = { x: 0, y: 0, width: 390, height: 844, top: 0, right: 0, bottom: 0, left: 0 };

it('shows all journeys again once none is left that the filter could offer, but keeps the filter', async () => {
  signInWith({});
  const draw = (...statuses: number[]) => (
    <SafeAreaProvider initialMetrics={{ frame: none, insets: none }}>
      <JourneyVerticalListView
        navigation={fakeNavigation()}
        journeys={statuses.map(
          (journeyStatus, index) =>
            new Journey({ journeyId: index, journeyName: `Journey ${index}`, journeyStatus }),
        )}
        isStandardJourney
        isSelfEnrolAvailable={false}
        isNarrowed={false}
        refresh={() => {}}
        isRefreshing={false}
      />
    </SafeAreaProvider>
  );
  const shown = () => screen.queryAllByText(/^Journey \d/).map(({ textContent }) => textContent);
  const { rerender } = render(draw(NOT_STARTED, IN_PROGRESS));
  fireEvent.click(await screen.findByRole('button', { name: /^Filter/ }));
  fireEvent.click(screen.getByRole('checkbox', { name: 'Not started' }));
  fireEvent.click(screen.getByText('Apply'));
  expect(shown()).toEqual(['Journey 0']);
  act(() => rerender(draw(IN_PROGRESS, IN_PROGRESS)));
  expect(shown()).toEqual(['Journey 0', 'Journey 1']);
  fireEvent.click(screen.getByRole('button', { name: /^Filter/ }));
  fireEvent.click(screen.getByText('Apply'));
  act(() => rerender(draw(IN_PROGRESS, NOT_STARTED)));
  expect(shown()).toEqual(['Journey 1']);
});
