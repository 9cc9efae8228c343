import { act, render } from '@testing-library/react';
import { useEffect } from 'react';
import { expect, it, vi } from 'vitest';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppWindow } from './AppWindow';

const system = { isInWay: true, shown: 0 };

vi.mock('react-native', async (load) => ({
  ...(await load<object>()),
  /** Like the one of iOS: it looks for room only at the moment when it becomes visible. */
  Modal: ({ visible, onShow }: { visible: boolean; onShow: () => void }) => {
    // biome-ignore lint/correctness/useExhaustiveDependencies: see above
    useEffect(() => {
      if (!visible || system.isInWay) return;
      system.shown++;
      onShow();
      return () => void system.shown--;
    }, [visible]);
    return null;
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
