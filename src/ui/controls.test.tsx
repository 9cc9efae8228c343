import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { DeviceHelper } from '../core/device/DeviceHelper';
import { orientation } from '../platform/orientation';
import { AppButton } from './AppButton';
import { AppCheckBox } from './CheckBox';
import { CommonHelper } from './CommonHelper';
import { AppModalAlert } from './dialogs/AppModalAlert';
import type { ModalBoxHandle } from './dialogs/AppModalBox';
import { CopyIconWithTooltip } from './dialogs/CopyIconWithTooltip';
import { HintHost } from './dialogs/HintHost';
import { AppEmptyDataView } from './EmptyDataView';
import { GestureRoot } from './GestureRoot';
import { OrientationHelper } from './OrientationHelper';
import { useBackPress } from './useBackPress';

afterEach(() => void vi.useRealTimers());

test('a check box hands over the value from before the press, by pointer and by keyboard', () => {
  const onPress = vi.fn();
  const { rerender } = render(<AppCheckBox isChecked={false} onPress={onPress} rightText="I agree" />);
  fireEvent.click(screen.getByRole('checkbox', { name: 'I agree' }));
  rerender(<AppCheckBox isChecked onPress={onPress} rightText="I agree" />);
  fireEvent.keyDown(screen.getByRole('checkbox', { checked: true }), { key: ' ' });
  expect(onPress.mock.calls).toEqual([[false], [true]]);
});

test('a disabled check box ignores presses, but still shows its info tooltip', async () => {
  const onPress = vi.fn();
  render(
    <AppCheckBox isChecked={false} disabled onPress={onPress} leftText="Mails" infoMessage="Once a day" />,
  );
  fireEvent.click(screen.getByRole('checkbox'));
  fireEvent.keyDown(screen.getByRole('checkbox'), { key: ' ' });
  fireEvent.click(screen.getByRole('button', { name: 'Info' }));
  fireEvent.click(await screen.findByText('Once a day'));
  expect(screen.queryByText('Once a day')).toBeNull();
  expect(onPress).not.toHaveBeenCalled();
});

test('an empty view reacts to a press only when it is enabled', () => {
  const onPress = vi.fn();
  const { rerender } = render(<AppEmptyDataView onPress={onPress} />);
  fireEvent.click(screen.getByText('Nothing to show yet'));
  expect(onPress).not.toHaveBeenCalled();
  rerender(<AppEmptyDataView onPress={onPress} disabled={false} text="Look again" />);
  fireEvent.click(screen.getByText('Look again'));
  expect(onPress).toHaveBeenCalledOnce();
});

test('an alert closes before its button acts, and leaves out buttons without a text', () => {
  const alert = createRef<ModalBoxHandle>();
  const onPositive = vi.fn();
  render(<AppModalAlert forwardedRef={alert} message="Saved" negativeText="" onPositive={onPositive} />);
  act(() => alert.current?.open());
  expect(screen.getAllByRole('button')).toHaveLength(1);
  const close = vi.spyOn(alert.current!, 'close');
  fireEvent.click(screen.getByRole('button', { name: 'OK' }));
  expect(close).toHaveBeenCalledBefore(onPositive);
});

test('a copied link is confirmed for a while, a failed copy is not', async () => {
  vi.useFakeTimers();
  const copy = vi.fn().mockRejectedValueOnce(new Error('No link')).mockResolvedValue(undefined);
  render(<CopyIconWithTooltip isTooltipDisplayed copyUrlOnPress={copy} />);
  const press = () => act(async () => void fireEvent.click(screen.getByRole('button')));
  const wait = (milliseconds: number) => act(() => vi.advanceTimersByTime(milliseconds));
  await press();
  wait(1000);
  expect(screen.queryByLabelText('Copied')).toBeNull();
  await press();
  wait(700);
  expect(screen.getByLabelText('Copied')).toBeTruthy();
  wait(3000);
  expect(screen.queryByLabelText('Copied')).toBeNull();
});

test('a tap closes a hint that opened by itself, and still presses what it hits', async () => {
  const onPress = vi.fn();
  render(
    <GestureRoot>
      <AppButton title="Next" onPress={onPress} />
      <CopyIconWithTooltip tooltipMessage="Copy the link" copyUrlOnPress={vi.fn()} />
      <HintHost />
    </GestureRoot>,
  );
  await screen.findByText('Copy the link');
  const button = screen.getByText('Next');
  fireEvent.mouseDown(button);
  fireEvent.mouseUp(button);
  fireEvent.click(button);
  expect(onPress).toHaveBeenCalledOnce();
  await waitFor(() => expect(screen.queryByText('Copy the link')).toBeNull());
});

function PageWithHint({ leave }: { leave: () => boolean }) {
  useBackPress(leave);
  return <CopyIconWithTooltip tooltipMessage="Copy the link" copyUrlOnPress={vi.fn()} />;
}

test('Back closes a hint that opened by itself, and still goes back', async () => {
  const leave = vi.fn(() => true);
  render(<PageWithHint leave={leave} />);
  render(<HintHost />);
  await screen.findByText('Copy the link');
  fireEvent.keyDown(document.body, { key: 'Escape' });
  expect(leave).toHaveBeenCalledOnce();
  await waitFor(() => expect(screen.queryByText('Copy the link')).toBeNull());
});

test('orientation locks are applied in their order, and on tablets only with skipOnTablets off', async () => {
  const asked: string[] = [];
  vi.spyOn(orientation, 'lock').mockImplementation(async (wanted) => {
    await new Promise((resolve) => setTimeout(resolve, wanted === 'LANDSCAPE' ? 5 : 0));
    return asked.push(wanted) > 0;
  });
  vi.spyOn(orientation, 'unlock').mockImplementation(async () => asked.push('free') > 0);
  const isTablet = vi.spyOn(DeviceHelper, 'isTablet').mockReturnValue(false);
  OrientationHelper.lockToOrientation('LANDSCAPE');
  OrientationHelper.lockToOrientation('PORTRAITUPSIDEDOWN');
  OrientationHelper.lockToOrientation('UNKNOWN');
  isTablet.mockReturnValue(true);
  OrientationHelper.lockToOrientation('LANDSCAPE-LEFT');
  OrientationHelper.lockToOrientation('LANDSCAPE-RIGHT', false);
  OrientationHelper.unlockOrientations();
  await vi.waitFor(() => expect(asked).toEqual(['LANDSCAPE', 'PORTRAIT', 'LANDSCAPE-RIGHT', 'free']));
});

test.each([
  ['Ada  Maria Lovelace', 2, 'AM'],
  ['élodie', 5, 'É'],
  ['', 2, ''],
])('initials of "%s", at most %d', (name, count, initials) => {
  expect(CommonHelper.initials(name, count)).toBe(initials);
});
