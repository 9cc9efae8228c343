import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { useLiveCode } from './useLiveCode';

const server = fakeServer({ ojtMicroServiceApiUrl: 'https://ojt.test/' });

beforeEach(() => {
  signInWith({});
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

it('keeps the code up to date, without a message when a request fails', async () => {
  const pass = () => act(() => vi.advanceTimersByTimeAsync(10_000));
  const codeOf = (otp: number) => ({ otp, name: 'Rescue', conductedBy: 'Jonas Berg' });
  server.answer('verificationcodes', codeOf(1234));
  const onChange = vi.fn();
  const { result, unmount } = renderHook(() => useLiveCode(true, onChange));
  await pass();
  expect(result.current.data?.otp).toBe(1234);
  expect(onChange).not.toHaveBeenCalled();

  const withdraw = server.refuse('verificationcodes');
  await pass();
  expect([result.current.data?.otp, server.showSnackbar.mock.calls.length]).toEqual([1234, 0]);

  withdraw();
  server.answer('verificationcodes', codeOf(5678));
  await pass();
  expect(result.current.data?.otp).toBe(5678);
  expect(onChange).toHaveBeenCalledTimes(1);

  server.answer('verificationcodes', false);
  await pass();
  expect(result.current.data).toBeNull();
  expect(onChange).toHaveBeenCalledTimes(2);

  unmount();
  const asked = server.sent.length;
  await pass();
  expect(server.sent).toHaveLength(asked);
});
