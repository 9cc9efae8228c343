import { NavigationContext } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react';
import { type ReactNode, useEffect } from 'react';
import { expect, it, vi } from 'vitest';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { appState } from '../../platform/appState';
import { AppWindow } from './AppWindow';

const system = { isInWay: true, shown: 0 };

interface ModalProps {
  visible: boolean;
  onShow: () => void;
  testID?: string;
  children?: ReactNode;
}

vi.mock('react-native', async (load) => ({
  ...(await load<object>()),
  /** Like a window of iOS: it looks for room only at the moment when it becomes visible. */
  Modal: ({ visible, onShow, testID, children }: ModalProps) => {
    // biome-ignore lint/correctness/useExhaustiveDependencies: runs only when `visible` changes
    useEffect(() => {
      if (!visible || system.isInWay) return;
      system.shown++;
      onShow();
      return () => void system.shown--;
    }, [visible]);
    return <div data-testid={testID}>{children}</div>;
  },
}));

it('is shown on iOS once a page of the system no longer lies over the app, and then stays', async () => {
  vi.useFakeTimers();
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  const wait = () => act(() => vi.advanceTimersByTimeAsync(5000));
  render(<AppWindow />);
  await wait();
  expect(system.shown).toBe(0);
  system.isInWay = false;
  await wait();
  expect(system.shown).toBe(1);
  system.isInWay = true;
  await wait();
  expect(system.shown).toBe(1);
  vi.useRealTimers();
});

it('hides an open window from the app switcher of iPhones', async () => {
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  let turnTo = (_: string) => {};
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    turnTo = listener;
    return () => {};
  });
  render(<AppWindow testID="window" />);
  const open = await screen.findByTestId('window');
  const covers = () => open.querySelectorAll('img').length;
  expect(covers()).toBe(0);
  act(() => turnTo('inactive'));
  expect(covers()).toBe(1);
  act(() => turnTo('active'));
  expect(covers()).toBe(0);
});

it('in the iPhone app, a covered screen opens windows only in one that is open, and holds up no others', async () => {
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  system.isInWay = false;
  const listeners = new Set<() => void>();
  let isInFront = true;
  const navigation: any = {
    isFocused: () => isInFront,
    addListener: (_: string, listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
  const draw = (open: ReactNode, over?: ReactNode) => (
    <>
      <NavigationContext value={navigation}>
        {open}
        <AppWindow testID="waiting" />
      </NavigationContext>
      {over}
    </>
  );
  const { rerender } = render(draw(<AppWindow testID="open" />));
  await screen.findByTestId('open');
  isInFront = false;
  act(() => {
    for (const listener of listeners) listener();
  });

  const question = <AppWindow testID="question" />;
  rerender(draw(<AppWindow testID="open">{question}</AppWindow>));
  await screen.findByTestId('question');

  rerender(draw(null, <AppWindow testID="over" />));
  await screen.findByTestId('over');
  expect(screen.queryByTestId('waiting')).toBeNull();
});
