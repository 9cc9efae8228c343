import { useEffect, useState } from 'react';
import { AppHelper } from '../core/AppHelper';
import { AppEvents } from '../core/events/AppEvents';
import { useAppEvent } from '../core/events/useAppEvent';
import { hasAnswered } from '../core/requests/unlessDone';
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

type Priced = Pick<Module, 'moduleId' | 'modulePrice'>;

/** Modules whose enrolment got no answer: nobody here knows whether their price was taken. */
const inDoubt = new Set<number>();
/** How many prices were taken. */
let purchases = 0;

async function refresh() {
  const before = purchases;
  try {
    const balance = await getWalletBalance();
    // A late answer may still hold the coins that were spent meanwhile.
    if (balance !== undefined && purchases === before) changeBalance(balance);
  } catch (failure) {
    logFailure('ModuleDetailsView', failure);
  }
}

/** The server has taken the price of a module: so does every balance on show. */
export function takePrice(module: Priced) {
  if (!costsCoins(module)) return;
  purchases += 1;
  // Of a second try, the server may have taken nothing.
  if (inDoubt.delete(module.moduleId)) void refresh();
  else changeBalance(balanceNow() - module.modulePrice);
}

export function doubtBalance(module: Priced, failure: unknown) {
  if (!costsCoins(module) || hasAnswered(failure)) return;
  inDoubt.add(module.moduleId);
  void refresh();
}

/** What the learner can spend; `refresh` after a payment. */
export function useWalletBalance() {
  const [walletBalance, setWalletBalance] = useState(balanceNow);
  useAppEvent('walletBalanceChanged', setWalletBalance);
  useEffect(() => {
    if (inDoubt.size > 0) void refresh();
  }, []);
  return { walletBalance, refresh };
}
