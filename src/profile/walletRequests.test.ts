import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { session } from '../core/session/session';
import { StorageHelper } from '../core/storage/StorageHelper';
import { confirmPayment, getWalletBalance, isPaymentResult, rememberPurchase } from './walletRequests';

const server = fakeServer();
const RESULT = 'api/payment/processinstamojoresponse';
const BALANCE = 'api/user/getLearnerWalletHighlights';

beforeEach(async () => {
  signInWith({}, { userName: 'ann', userId: 1, dbPointer: 'one' });
  await StorageHelper.deleteItem(StorageHelper.keys.keyUnconfirmedPayments);
});
afterEach(() => void vi.useRealTimers());

it.each([
  [`https://api.test/${RESULT}?payment_id=1`, true],
  [`https://pay.example/checkout?back=https://api.test/${RESULT}`, false],
  [`https://api.test/pay?back=${RESULT}`, false],
  [`https://api.test.evil.example/${RESULT}`, false],
  ['about:blank', false],
])('%s ends the payment: %s', (url, isResult) => {
  expect(isPaymentResult(url)).toBe(isResult);
});

it('doesn’t call a payment failed when no reply came', async () => {
  vi.useFakeTimers();
  const ask = async () => {
    const asked = confirmPayment(`https://api.test/${RESULT}`);
    await vi.advanceTimersByTimeAsync(10_000);
    return asked;
  };
  server.answer(RESULT, { status: 'success' });
  expect(await ask()).toBe('paid');
  server.answer(RESULT, { status: 'pending' });
  expect(await ask()).toBe('failed');
  server.refuse(RESULT, 409);
  expect(await ask()).toBe('failed');
  server.refuse(RESULT, 429);
  expect(await ask()).toBe('unknown');
  server.isOffline = true;
  expect(await ask()).toBe('unknown');
});

it('waits for banks that confirm a payment late', async () => {
  vi.useFakeTimers();
  const balance = async () => {
    const asked = getWalletBalance();
    await vi.advanceTimersByTimeAsync(10);
    return asked;
  };
  const pay = async (id: number) => {
    const asked = confirmPayment(`https://api.test/${RESULT}?payment_id=${id}`);
    await vi.advanceTimersByTimeAsync(100);
    return asked;
  };
  const asksFor = (id: number) => server.sent.filter(({ path }) => path.endsWith(`payment_id=${id}`)).length;
  const MINUTE = 60_000;
  server.answer(BALANCE, { closingBalance: 100 });
  server.answer(RESULT, { status: 'pending' });

  const first = pay(1);
  await vi.advanceTimersByTimeAsync(1000);
  const takeBack = server.answer('payment_id=1', { status: 'success' });
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await first).toBe('paid');
  takeBack();

  const second = pay(2);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await second).toBe('failed');
  rememberPurchase(100, 60, () => false);
  // After a failed payment, the purchase still has to be subtracted from the server's old balance.
  expect(await balance()).toBe(60);
  expect(asksFor(2)).toBe(3);
  // Another tab of the browser, which was opened hours before.
  const clock = vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 300 * MINUTE);
  await balance();
  clock.mockRestore();
  await balance();
  expect(asksFor(2)).toBe(5);
  await vi.advanceTimersByTimeAsync(90 * MINUTE);
  await balance();
  await balance();
  expect(asksFor(2)).toBe(6);
});

it('asks again for a payment without a reply before each balance, until the server replies', async () => {
  const paths = async () => {
    server.sent = [];
    expect(await getWalletBalance()).toBe(100);
    return server.sent.map(({ path }) => path);
  };
  server.answer(BALANCE, { closingBalance: 100 });
  server.refuse(RESULT, 504);
  expect(await confirmPayment(`https://api.test/${RESULT}?payment_id=7`)).toBe('unknown');
  expect(await paths()).toEqual([`${RESULT}?payment_id=7`, BALANCE]);

  // It doesn't ask for somebody else, nor at another organisation's server.
  signInWith({}, { userName: 'ben', userId: 2, dbPointer: 'one' });
  expect(await paths()).toEqual([BALANCE]);
  signInWith({}, { userName: 'ann', userId: 1, dbPointer: 'one' });
  session.setApiUrl({ apiUrl: 'https://other.test/' });
  expect(await paths()).toEqual([BALANCE]);
  session.setApiUrl({ apiUrl: 'https://api.test/' });

  server.answer(RESULT, { status: 'success' });
  server.sent = [];
  await Promise.all([getWalletBalance(), getWalletBalance()]);
  expect(server.sent.filter(({ path }) => path.startsWith(RESULT))).toHaveLength(1);
  expect(await paths()).toEqual([BALANCE]);
});

it('can still book a payment whose payer was signed out meanwhile', async () => {
  server.answer(BALANCE, { closingBalance: 100 });
  session.storeUserToken('first');
  const reply = server.hold(RESULT);
  void confirmPayment(`https://api.test/${RESULT}?payment_id=8`);
  await expect.poll(() => server.sent.length).toBe(1);
  session.forgetUserToken();
  await reply(new Response('', { status: 401 }));

  signInWith({}, { userName: 'ann', userId: 1, dbPointer: 'one' });
  session.storeUserToken('second');
  server.answer(RESULT, { status: 'success' });
  // The first balances may still wait for the old request.
  await expect
    .poll(async () => {
      await getWalletBalance();
      return server.sent.filter(({ path }) => path.startsWith(RESULT)).length;
    })
    .toBe(2);
  session.storeUserToken('');
});
