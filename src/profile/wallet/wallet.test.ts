import { afterEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { confirmPayment, isPaymentResult } from './requests';
import { getMonthsBetweenFromDates } from './walletMonths';

const server = fakeServer();
const RESULT = 'api/payment/processinstamojoresponse';

afterEach(() => vi.useRealTimers());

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
  const ask = () => confirmPayment(`https://api.test/${RESULT}`);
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

it('lists the months across the turn of the year', () => {
  vi.useFakeTimers({ now: new Date(2024, 1, 15) });
  const months = getMonthsBetweenFromDates('2023-11-30T10:00:00');
  expect(months.map(({ fromDate }) => fromDate)).toEqual([
    '2023-11-01',
    '2023-12-01',
    '2024-01-01',
    '2024-02-01',
  ]);
  expect(months.at(-1)?.toDate).toBe('2024-02-29');
  expect(getMonthsBetweenFromDates('soon')).toEqual([]);
});
