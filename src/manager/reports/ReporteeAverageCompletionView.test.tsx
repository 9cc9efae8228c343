import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { DialogHost } from '../../ui/dialogs/DialogHost';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { ReporteeAverageCompletionView } from './ReporteeAverageCompletionView';

const server = fakeServer();
const insets = { top: 0, bottom: 0, left: 0, right: 0 };
const REPORT = 'getOrganisationReportByModules';

beforeEach(() => signInWith({}, { userId: 9 }));

const team = (moduleId: number, moduleName: string) => ({
  moduleId,
  moduleName,
  moduleType: 1,
  skillName: 'Selling',
  userCount: 3,
  completionCount: 2,
  averageScore: 0,
  passPercentage: 50,
});

test('keeps the search for another period, and can retry a failed load', async () => {
  server.answer(REPORT, [team(1, 'Sales Basics'), team(2, 'Knots')]);
  const header: Record<string, any> = {};
  const navigation = fakeNavigation({
    setParams: (params: object) => Object.assign(header, params),
    navigate: vi.fn(),
  });
  render(
    <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
      <ReporteeAverageCompletionView navigation={navigation} route={{ key: 'r', name: 'r' }} />
      <DialogHost />
    </SafeAreaProvider>,
  );
  await screen.findByText('Knots');
  expect(server.bodyOf(REPORT)).toMatchObject({ managerTypeId: -1, managerId: 9, reporteeType: 2 });
  expect(screen.getAllByText('67 percent completed')).toHaveLength(2);
  act(() => header.onSubmit('SALES'));
  expect(screen.queryByText('Knots')).toBeNull();

  server.refuse(REPORT);
  fireEvent.click(screen.getByTestId('period-from'));
  fireEvent.change(await screen.findByLabelText('Select a date'), { target: { value: '2026-01-05' } });
  fireEvent.click(screen.getByText('Confirm'));
  const retry = await screen.findByText('Try again');

  server.answer(REPORT, [{ ...team(3, 'Presales'), moduleType: 3, passPercentage: null }, team(4, 'Ropes')]);
  fireEvent.click(retry);
  await screen.findByText('Presales');
  expect(screen.queryByText('Ropes')).toBeNull();
  expect(screen.getByText('Pass rate 0%')).toBeTruthy();
  expect(screen.getByText(/mooc/)).toBeTruthy();
  expect(server.bodyOf(REPORT).startDate).toBe(new Date(2026, 0, 5).toISOString());

  fireEvent.click(screen.getByTestId('module-3'));
  await waitFor(() => expect(navigation.navigate).toHaveBeenCalledTimes(1));
  expect(navigation.navigate.mock.calls[0][1]).toMatchObject({
    moduleId: 3,
    managerTypeId: -1,
    reporteeType: 2,
  });
});
