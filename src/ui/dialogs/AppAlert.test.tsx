import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AppEvents } from '../../core/events/AppEvents';
import { showAlert, showSnackbar } from '../../core/notices';
import { session } from '../../core/session/session';
import { frontScreen } from '../frontScreen';
import { AppAlert, type AppAlertOptions } from './AppAlert';
import { installNotices } from './installNotices';
import { OverlayHost } from './OverlayHost';

const labels = () => screen.queryAllByRole('button').map((button) => button.textContent);
const gone = () => waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());

beforeEach(() => {
  installNotices();
  render(<OverlayHost />);
});

afterEach(() => void vi.useRealTimers());

it.each<[string, AppAlertOptions, string[]]>([
  ['no text', {}, ['Ok']],
  ['empty texts', { positiveText: '', negativeText: null }, ['Ok']],
  ['only a way out', { negativeText: 'Cancel' }, ['Cancel']],
  ['all three', { neutralText: 'Later', negativeText: 'No', positiveText: 'Yes' }, ['Yes', 'No', 'Later']],
  ['blanks alone', { positiveText: '  ' }, ['Ok']],
  ['blanks alone, but another way out', { positiveText: '  ', isCancelable: true }, []],
])('has the right buttons with %s', async (_, options, expected) => {
  AppAlert.show({ title: 'Title', ...options });
  await screen.findByText('Title');
  expect(labels()).toEqual(expected);
  if (expected.length > 0) fireEvent.click(screen.getAllByRole('button')[0]);
  else fireEvent.keyDown(document.body, { key: 'Escape' });
  await gone();
});

it('closes before its button acts, so that the next alert can follow', async () => {
  const onPositive = vi.fn(() => showAlert({ title: 'Second' }));
  AppAlert.show({ title: 'First', positiveText: 'Go on', onPositive });
  fireEvent.click(await screen.findByText('Go on'));
  await screen.findByText('Second');
  expect(screen.queryByText('First')).toBeNull();
  fireEvent.click(screen.getByText('Ok'));
  await gone();
});

it('acts once, however often its button is pressed while it fades out', async () => {
  const onPositive = vi.fn();
  AppAlert.show({ title: 'Pay?', positiveText: 'Pay', onPositive });
  const button = await screen.findByText('Pay');
  fireEvent.click(button);
  fireEvent.click(button);
  await gone();
  expect(onPositive).toHaveBeenCalledOnce();
});

it('closes by Escape only when it is cancelable', async () => {
  const onDismiss = vi.fn();
  AppAlert.show({ title: 'Firm', onDismiss });
  await screen.findByText('Firm');
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect(onDismiss).not.toHaveBeenCalled();
  fireEvent.click(screen.getByText('Ok'));
  await gone();
  AppAlert.show({ title: 'Soft', isCancelable: true, onDismiss });
  await screen.findByText('Soft');
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await gone();
  expect(onDismiss).toHaveBeenCalledOnce();
});

it('hides when a notification opens another screen, and comes back with its own screen', async () => {
  act(() => frontScreen.set('session'));
  AppAlert.show({ title: 'Not started yet' });
  await screen.findByText('Not started yet');
  act(() => AppEvents.fire('screen:makeRoom'));
  act(() => frontScreen.set('post'));
  await gone();
  act(() => frontScreen.set('session'));
  fireEvent.click(await screen.findByText('Ok'));
  await gone();
});

it('with isLastWord, keeps other alerts and notices away while its screen is in front', async () => {
  act(() => frontScreen.set('form'));
  AppAlert.show({ title: 'Service unavailable' });
  AppAlert.show({ title: 'Your session has ended', isLastWord: true });
  AppAlert.show({ title: 'Not saved', positiveText: 'Try again', onPositive: vi.fn() });
  showSnackbar({ text: 'Not sent' });
  await screen.findByText('Your session has ended');
  expect(screen.queryByTestId('snackbar')).toBeNull();

  act(() => AppEvents.fire('screen:makeRoom'));
  act(() => frontScreen.set('login'));
  AppAlert.show({ title: 'Wrong password' });
  await screen.findByText('Wrong password');
  fireEvent.click(screen.getByText('Ok'));
  await gone();
  act(() => frontScreen.set('form'));
  fireEvent.click(await screen.findByText('Ok'));
  await gone();
});

it('closes when the session ends in which it was shown', async () => {
  session.storeUserToken('secret');
  const onPositive = vi.fn();
  AppAlert.show({ title: 'Leave this team?', positiveText: 'Yes', onPositive });
  await screen.findByText('Leave this team?');
  act(() => session.forgetUserToken());
  await gone();
  expect(onPositive).not.toHaveBeenCalled();
  AppAlert.show({ title: 'Wrong password' });
  act(() => session.forgetUserToken());
  fireEvent.click(await screen.findByText('Ok'));
  await gone();
});

it('shows snackbars one after another, but replaces one without an end at once', async () => {
  vi.useFakeTimers();
  const shownAfter = async (milliseconds: number) => {
    await act(() => vi.advanceTimersByTimeAsync(milliseconds));
    return screen.queryByTestId('snackbar')?.textContent;
  };
  const onPress = vi.fn();
  showSnackbar({ text: 'Sending', duration: 'indefinite' });
  expect(await shownAfter(60_000)).toMatch(/^Sending/);
  showSnackbar({ text: 'Sent' });
  showSnackbar({ text: 'Next', action: { text: 'Undo', onPress } });
  expect(await shownAfter(1000)).toBe('Sent');
  expect(await shownAfter(300)).toBe('NextUndo');
  fireEvent.click(screen.getByText('Undo'));
  expect(await shownAfter(0)).toBeUndefined();
  expect(onPress).toHaveBeenCalledOnce();

  showSnackbar({ text: 'Offline', duration: 'indefinite', isStanding: true });
  showSnackbar({ text: 'Not now' });
  expect(await shownAfter(1500)).toBe('Not now');
  expect(await shownAfter(1500)).toMatch(/^Offline/);
  fireEvent.click(screen.getByText('Dismiss'));
  expect(await shownAfter(0)).toBeUndefined();
});

it('shows only the newest of many minor notices, after all others, which stay as long as ever', async () => {
  vi.useFakeTimers();
  const shownAfter = async (milliseconds: number) => {
    await act(() => vi.advanceTimersByTimeAsync(milliseconds));
    return screen.queryByTestId('snackbar')?.textContent;
  };
  const speak = (text: string) => showSnackbar({ text, isMinor: true });
  for (const name of ['Ada', 'Ben', 'Cleo']) speak(name);
  showSnackbar({ text: 'Hand raised' });
  speak('Dan');
  showSnackbar({ text: 'Not sent' });
  expect(await shownAfter(1000)).toBe('Ada');
  expect(await shownAfter(300)).toBe('Hand raised');
  expect(await shownAfter(1200)).toBe('Not sent');
  speak('Eve');
  expect(await shownAfter(2000)).toBe('Not sent');
  expect(await shownAfter(1000)).toBe('Eve');
  showSnackbar({ text: 'Class cancelled', duration: 'indefinite' });
  expect(await shownAfter(1500)).toMatch(/^Class cancelled/);
  speak('Fay');
  expect(await shownAfter(60_000)).toMatch(/^Class cancelled/);
  fireEvent.click(screen.getByText('Dismiss'));
  expect(await shownAfter(0)).toBe('Fay');
  expect(await shownAfter(3000)).toBeUndefined();
});
