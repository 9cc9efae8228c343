import { expect, it, vi } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { ApplicationSettingId as Id } from '../core/settings/ids';
import { takePrice } from './useWalletBalance';

it('leaves no traces of binary fractions in the balance', () => {
  const updateWalletBalance = vi.fn();
  signInWith(
    { [Id.CLIENT_ENTITLEMENTS]: { appEntitlements: { hasLearningWallet: true } } },
    { userId: 7, walletBalance: 90.2, updateWalletBalance },
  );
  takePrice({ moduleId: 5, modulePrice: 60 });
  expect(updateWalletBalance).toHaveBeenCalledWith(30.2);
});
