import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { CalendarView } from './CalendarView';

const server = fakeServer();
const insets = { top: 0, bottom: 0, left: 0, right: 0 };

it('offers a manager’s people after another try if they could not be loaded', async () => {
  signInWith({}, { userId: 9, hasReportees: true });
  server.answer('getAllProviders', []);
  const refused = [server.refuse('getMyReportees'), server.refuse('learners/calendar-modules')];
  render(
    <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
      <CalendarView
        navigation={fakeNavigation({ setParams: vi.fn() })}
        route={{ key: 'a', name: 'CalendarView', params: {} }}
      />
    </SafeAreaProvider>,
  );
  const again = await screen.findByRole('button', { name: /try again/i });
  for (const takeBack of refused) takeBack();
  const person = { userId: 5, userName: 'ana', userStatus: 1, managerTypeId: 1 };
  server.answer('getMyReportees', [person]);
  const managerTypeDefinitions = [{ managerTypeId: 1, managerTypeName: 'Mentor' }];
  server.answer('learners/calendar-modules', { moduleItems: [], managerTypeDefinitions });
  fireEvent.click(again);
  await waitFor(() => fireEvent.click(screen.getByTestId('calendar-filter')));
  await screen.findByText(/Mentor/);
});
