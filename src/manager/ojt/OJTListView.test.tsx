import { fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeStack } from '../../../test/fakeStack';
import { signInWith } from '../../../test/signInWith';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingId } from '../../core/settings/ids';
import { RouteNames } from '../../shell/RouteNames';
import { DialogHost } from '../../ui/dialogs/DialogHost';
import type { OJT } from '../OJTAPIHelper';
import { OJTHelper } from './OJTHelper';
import { OJTListItem } from './OJTListItem';
import { OJTListView } from './OJTListView';

const server = fakeServer({ ojtMicroServiceApiUrl: 'https://ojt.test/' });
const insets = { top: 0, bottom: 0, left: 0, right: 0 };
const training = {
  id: 5,
  name: 'Rescue',
  evaluationId: 6,
  evaluateeId: 7,
  userName: 'Mila Andersen',
  evaluatorName: 'Jonas Berg',
  attemptCount: 1,
  completionProgress: 100,
} as OJT;

const signIn = (otpEnabled: boolean) =>
  signInWith({
    [ApplicationSettingId.SYSTEM_CONFIGURATION]: { ojtConfiguration: { isEnabled: true, otpEnabled } },
  });
beforeEach(() => signIn(true));

function open(ojt: Partial<OJT>) {
  server.answer('?type=', { data: [{ ...training, ...ojt }], isTruncated: false });
  const stack = fakeStack('HomeView', 'OjtTabView');
  render(
    <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
      <OJTListView
        ojtTabItem={{ title: '', type: 'CONDUCT' }}
        navigation={stack.navigation}
        searchText="a & b"
        status={OJTHelper.showAllStatus}
        onClickHistory={() => {}}
        isHistory={false}
      />
      <DialogHost />
    </SafeAreaProvider>,
  );
  return stack;
}

test.each([
  ['CONDUCT', 'NOT_STARTED', false, ['Start']],
  ['CONDUCT', 'CONCLUDED', false, ['Evaluate again', 'Mark as complete']],
  ['CONDUCT', 'CONCLUDED', true, ['(Evaluate again)', '(Mark as complete)']],
  ['CONDUCT', 'AWAIT_REATTEMPT', false, ['(Start again)']],
  ['CONDUCT', 'COMPLETED', true, ['View last response']],
  ['TAKE', 'CONCLUDED', false, []],
  ['TAKE', 'AWAIT_REATTEMPT', false, ['View last response']],
] as const)('%s, %s (disabled: %s) shows the buttons %s', (ojtType, status, toDisableAction, expected) => {
  const actions = { onPressItem: vi.fn(), onReset: vi.fn(), navigateToViewLastResponse: vi.fn() };
  render(<OJTListItem {...actions} ojtType={ojtType} ojtItem={{ ...training, status, toDisableAction }} />);
  const buttons = screen.queryAllByTestId(/^ojt-(action|reset)-/);
  const isOff = (button: HTMLElement) => button.getAttribute('aria-disabled') === 'true';
  expect(buttons.map((one) => (isOff(one) ? `(${one.textContent})` : one.textContent))).toEqual(expected);
});

test('a new attempt starts with the details of the training, also after a failed try', async () => {
  const { common, ojt } = CurrentLanguage.Language;
  const stack = open({ status: 'READY_REATTEMPT' });
  server.refuse('reset-progress');
  fireEvent.click(await screen.findByTestId('ojt-action-5'));
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(server.showSnackbar.mock.lastCall![0].text).toBe(common.alert.somethingWentWrong);
  expect(server.lines()[0]).toContain('searchText=a%20%26%20b&status=');

  server.answer('reset-progress', 'done');
  fireEvent.click(screen.getByTestId('ojt-action-5'));
  server.refuse('verificationcodes');
  fireEvent.click(await screen.findByTestId('ojt-start'));
  expect(screen.queryByText(ojt.progress)).toBeNull();
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(2));
  server.answer('verificationcodes', { status: false });
  fireEvent.click(screen.getByTestId('ojt-start'));
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(3));
  expect(stack.open()).toHaveLength(2);

  server.answer('verificationcodes/START/GENERATE/7', { isSent: true });
  fireEvent.click(screen.getByTestId('ojt-start'));
  await waitFor(() => expect(stack.open()).toHaveLength(3));
  expect(server.bodyOf('GENERATE')).toEqual({ code: 0 });
});

test('a training that has ended in the meantime offers no start once one was refused', async () => {
  open({ status: 'IN_PROGRESS' });
  fireEvent.click(await screen.findByTestId('ojt-action-5'));
  server.refuse('verificationcodes', 400);
  server.answer('?type=', { data: [{ ...training, status: 'CONCLUDED' }], isTruncated: false });
  fireEvent.click(await screen.findByTestId('ojt-start'));
  expect(await screen.findByTestId('ojt-reset-5')).toBeTruthy();
  await waitFor(() => expect(screen.queryByTestId('ojt-start')).toBeNull());
});

test('a concluded training is only reset after a question', async () => {
  open({ status: 'CONCLUDED' });
  server.answer('reset-progress', 'done');
  fireEvent.click(await screen.findByTestId('ojt-reset-5'));
  fireEvent.click(await screen.findByText('Cancel'));
  fireEvent.click(screen.getByTestId('ojt-reset-5'));
  expect(server.lines().filter((line) => line.includes('reset-progress'))).toEqual([]);
  const answers = await screen.findByTestId('alert');
  fireEvent.click(within(answers).getByText('Evaluate again'));
  await waitFor(() => expect(server.lines().join()).toContain('reset-progress'));
});

test('without codes, the session opens at once and replaces the list', async () => {
  signIn(false);
  const stack = open({ status: 'NOT_STARTED' });
  server.answer('verificationcodes', { result: 'VERIFIED' });
  fireEvent.click(await screen.findByRole('button', { name: 'Start: Rescue, Mila Andersen' }));
  fireEvent.click(await screen.findByTestId('ojt-start'));
  await waitFor(() => expect(stack.open()).toEqual(['HomeView', RouteNames.OJT_WEB_VIEW]));
  expect(server.lines().filter((line) => line.startsWith('POST'))).toEqual([
    'POST 5/verificationcodes/START/GENERATE/7',
    'POST 5/verificationcodes/START/VERIFY/7',
  ]);
  expect(server.bodyOf('VERIFY')).toEqual({});
});
