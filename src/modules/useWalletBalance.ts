import { useState } from 'react';
import { AppHelper } from '../core/AppHelper';
import { AppEvents } from '../core/events/AppEvents';
import { useAppEvent } from '../core/events/useAppEvent';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { logFailure } from '../models/logFailure';
import type { Module } from '../models/module/Module';
import { getWalletBalance } from './walletRequests';

const balanceNow = () => AppHelper.getAppUser().walletBalance || 0;

/** Every balance on show follows. */
export function changeBalance(balance: number) {
  AppHelper.getAppUser().updateWalletBalance(balance);
  AppEvents.fire('walletBalanceChanged', balance);
}

export const costsCoins = ({ modulePrice }: Pick<Module, 'modulePrice'>) =>
  ApplicationSettingsHelper.hasLearningWallet && modulePrice > 0;

/** The server has taken the price of a module: so does every balance on show. */
export function takePrice(module: Pick<Module, 'modulePrice'>) {
  if (costsCoins(module)) changeBalance(balanceNow() - module.modulePrice);
}

/** What the learner can spend; `refresh` after a payment. */
export function useWalletBalance() {
  const [walletBalance, setWalletBalance] = useState(balanceNow);
  useAppEvent('walletBalanceChanged', setWalletBalance);
  const refresh = async () => {
    try {
      const balance = await getWalletBalance();
      if (balance !== undefined) changeBalance(balance);
    } catch (failure) {
      logFailure('ModuleDetailsView', failure);
    }
  };
  return { walletBalance, refresh };
}
