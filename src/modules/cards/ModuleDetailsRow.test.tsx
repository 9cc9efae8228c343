import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ApplicationSettingId } from '../../core/settings/ids';
import { LearnerModule } from '../../models/module/LearnerModule';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { ModuleDetailsRow, type ModuleDetailsRowProps } from './ModuleDetailsRow';

const server = fakeServer();
const onPress = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  const appEntitlements = { isVersionEnabled: true };
  signInWith(
    { [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } },
    { userName: 'mila', isSPOCClient: () => false, allowOffline: () => true },
  );
});

const draw = (record: object, props: Partial<ModuleDetailsRowProps> = {}) =>
  render(
    <ModuleDetailsRow
      rowData={new LearnerModule({ moduleId: 1, moduleType: 1, name: 'Ropes', ...record } as any)}
      onPress={onPress}
      {...props}
    />,
  );

it('opens a module, unless another one has to be completed first', () => {
  const { unmount } = draw({});
  fireEvent.click(screen.getByText('Ropes'));
  expect(onPress).toHaveBeenCalledTimes(1);
  unmount();
  draw({ preRequisiteModules: [{ moduleId: 2, name: 'Knots' }, { moduleId: 3 }] });
  fireEvent.click(screen.getByText('Ropes'));
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(server.showAlert.mock.calls[0][0].message).toContain('please complete “Knots” first');
});

const past = '2020-03-05T14:05:00';
it.each([
  ['the to-do list', { fromToDoList: true }, past, 'was due on 5th March, 20 at 14:05'],
  ['any other list', {}, '', 'is still locked'],
  ['the completed modules', { fromCompletedModule: true }, past, null],
])('tells why a locked module stays closed in %s', (_, props, moduleDueDate, message) => {
  draw({ isAccessible: false, moduleDueDate }, props);
  fireEvent.click(screen.getByText('Ropes'));
  expect(onPress).toHaveBeenCalledTimes(message ? 0 : 1);
  if (message) expect(server.showSnackbar.mock.calls[0][0].text).toContain(message);
});

const open = { batchId: 5, batchStatus: 2 };
it.each([
  ['a module', {}, true],
  ['a finished one', { completionPercentage: 100 }, false],
  ['a classroom with an open group', { moduleType: 4, batchInfo: open }, true],
  ['a classroom whose group is over', { moduleType: 4, batchInfo: { ...open, batchStatus: 3 } }, false],
  ['a classroom without a group', { moduleType: 4 }, false],
  [
    'a class that they have attended',
    { moduleType: 4, batchInfo: open, participationLog: '{"batchId":5,"attendance":0}' },
    false,
  ],
  [
    'a class of which they have attended an earlier group',
    {
      moduleType: 4,
      batchInfo: open,
      participationLog: '{"batchId":5,"additionalParticipationLogs":[{"batchId":4,"attendance":0}]}',
    },
    false,
  ],
  ['a live class', { moduleType: 2 }, true],
  ['a live class that they have attended', { moduleType: 2, liveModuleAttendanceStatus: 1 }, false],
])('offers to leave %s: $2', (_, record, isOffered) => {
  draw(record, { showUnEnrollButton: true });
  expect(screen.queryAllByLabelText('More options: Ropes')).toHaveLength(isOffered ? 1 : 0);
});

it('asks to wait while the server is slow to take somebody out of a module', async () => {
  server.answer('unEnrollLearner', new Promise(() => {}));
  draw({}, { showUnEnrollButton: true });
  fireEvent.click(screen.getByLabelText('More options: Ropes'));
  fireEvent.click(await screen.findByText('Unenroll'));
  vi.useFakeTimers();
  server.showAlert.mock.calls[0][0].buttons[1].onPress();
  await vi.advanceTimersByTimeAsync(1500);
  vi.useRealTimers();
  expect(Snackbar.isShown('Please wait…')).toBe(true);
});

it('counts the activities that are left, or all of them', () => {
  const record = { activityCount: 10, completionPercentage: 15, completedLearnersCount: 1, versionNumber: 3 };
  const { unmount } = draw(record);
  screen.getByText('8 activities');
  screen.getByText('1 person completed');
  screen.getByText('Version 3.0');
  unmount();
  draw(record, { showAll: true });
  screen.getByText('10 activities');
});

it('shows nothing for module types without a row', () => {
  expect(draw({ moduleType: 8 }).container.textContent).toBe('');
});
