import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { frontScreen } from '../frontScreen';
import { noticeIfSlow } from './noticeIfSlow';
import { Snackbar } from './Snackbar';

const isShown = () => Snackbar.isShown('Please wait…');
/** A request, and the function that answers it. */
function send() {
  const { promise, resolve } = Promise.withResolvers<void>();
  void noticeIfSlow(promise);
  return resolve;
}

beforeEach(() => {
  vi.useFakeTimers();
  frontScreen.set('list');
});
afterEach(() => vi.useRealTimers());

it('asks to wait while a reply is late, until the last one has come', async () => {
  const answerQuickly = send();
  await vi.advanceTimersByTimeAsync(1400);
  answerQuickly();
  await vi.advanceTimersByTimeAsync(200);
  expect(isShown()).toBe(false);

  const answers = [send(), send()];
  await vi.advanceTimersByTimeAsync(1600);
  expect(isShown()).toBe(true);
  answers[0]();
  await vi.advanceTimersByTimeAsync(0);
  expect(isShown()).toBe(true);
  answers[1]();
  await vi.advanceTimersByTimeAsync(0);
  expect(isShown()).toBe(false);
});

it.each([1000, 2000])('says nothing on another screen, opened after %i ms', async (time) => {
  send();
  await vi.advanceTimersByTimeAsync(time);
  frontScreen.set('module');
  await vi.advanceTimersByTimeAsync(2000);
  expect(isShown()).toBe(false);
});
