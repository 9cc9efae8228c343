import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { SessionService } from '../../shell/session/sessionServices';
import { LiveClassHelper } from '../LiveClassHelper';
import './feature';

const phone = vi.hoisted(() => ({
  service: {} as SessionService,
  connect: (_: { isConnected: boolean }) => {},
  turnTo: (_: string) => {},
}));
vi.mock('../../shell/session/sessionServices', () => ({
  provideSessionService: (_: string, service: SessionService) => {
    phone.service = service;
  },
}));
vi.mock('../../platform/network', () => ({
  network: {
    subscribe: (listener: typeof phone.connect) => {
      phone.connect = listener;
      return () => {
        phone.connect = () => {};
      };
    },
  },
}));
vi.mock('../../platform/appState', () => ({
  appState: {
    subscribe: (listener: typeof phone.turnTo) => {
      phone.turnTo = listener;
      return () => {
        phone.turnTo = () => {};
      };
    },
  },
}));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('starts the watch for classes again after a failure, until it runs or somebody logs out', async () => {
  const init = vi.spyOn(LiveClassHelper, 'init').mockRejectedValue(new Error('No answer'));
  const { start, end } = phone.service;
  const comeToFront = async () => {
    phone.turnTo('background');
    phone.turnTo('active');
    await vi.advanceTimersByTimeAsync(0);
    return init.mock.calls.length;
  };
  start();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await comeToFront()).toBe(0);
  phone.connect({ isConnected: true });
  await vi.advanceTimersByTimeAsync(0);
  expect(await comeToFront()).toBe(2);
  end?.();
  expect(await comeToFront()).toBe(2);

  start();
  await vi.advanceTimersByTimeAsync(10_000);
  init.mockResolvedValue();
  phone.connect({ isConnected: true });
  expect(await comeToFront()).toBe(3);
});
