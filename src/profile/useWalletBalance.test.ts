import { beforeEach, expect, it } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { session } from '../core/session/session';
import { ApplicationSettingId as Id } from '../core/settings/ids';
import { Module } from '../models/module/Module';
import { doubtBalance, takePrice } from './useWalletBalance';
import { getLearnerWalletHighlights } from './wallet/requests';
import { confirmPayment, getWalletBalance } from './walletRequests';

const server = fakeServer();

beforeEach(() => {
  const user = {
    userId: 7,
    walletBalance: 90.2,
    updateWalletBalance(amount: number) {
      this.walletBalance = amount;
    },
  };
  signInWith({ [Id.CLIENT_ENTITLEMENTS]: { appEntitlements: { hasLearningWallet: true } } }, user);
});

const rope = { moduleId: 5, modulePrice: 60 };
const knots = { moduleId: 6, modulePrice: 10 };

it('leaves no traces of binary fractions in the balance', () => {
  takePrice(rope);
  expect(session.getAppUser().walletBalance).toBe(30.2);
});

const buyBoth = () => [rope, knots].forEach(takePrice);
const pay = () => confirmPayment('https://api.test/api/payment/processinstamojoresponse');

it.each<[string, () => unknown, unknown, unknown]>([
  ['the old balance after two purchases', buyBoth, 90.2, 20.2],
  ['the old balance as a text', buyBoth, '90.20', 20.2],
  ['the balance between the purchases', buyBoth, 30.2, 20.2],
  ['what another device has left', buyBoth, 4, 4],
  ['no balance', buyBoth, null, undefined],
  ['as much as before, after a payment', () => [buyBoth(), pay()][1], 90.2, 90.2],
  ['as much as before, after leaving a module', () => [buyBoth(), Module.onUnEnrollModule(5)][1], 90.2, 90.2],
  [
    'as much as before, after a change to another batch',
    () => takePrice({ ...rope, isEnrolledAlready: true }),
    90.2,
    90.2,
  ],
  [
    'as much as before, after a purchase that failed late',
    () => {
      takePrice(rope);
      doubtBalance(rope, undefined);
    },
    90.2,
    90.2,
  ],
])('when the server sends %s, the learner has what is left', async (_, act, closingBalance, expected) => {
  server.answer('', { status: 'success' });
  server.answer('getLearnerWalletHighlights', { closingBalance });
  await act();
  expect(await getWalletBalance()).toBe(expected);
  expect((await getLearnerWalletHighlights()).closingBalance).toBe(expected ?? null);
});
