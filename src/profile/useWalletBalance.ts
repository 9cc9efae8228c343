import { useEffect, useState } from 'react';
import { AppHelper } from '../core/AppHelper';
import { AppEvents } from '../core/events/AppEvents';
import { useAppEvent } from '../core/events/useAppEvent';
import { readNumber } from '../core/lib/readValues';
import { mayHaveArrived } from '../core/requests/failures';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { logFailure } from '../models/logFailure';
import type { LearnerModule } from '../models/module/LearnerModule';
import type { Module } from '../models/module/Module';
import { getWalletBalance, rememberPurchase } from './walletRequests';

const balanceNow = () => AppHelper.getAppUser().walletBalance || 0;

/** Stores the balance and updates every view that shows it. */
export function changeBalance(balance: number) {
  AppHelper.getAppUser().updateWalletBalance(balance);
  AppEvents.fire('walletBalanceChanged', balance);
}

export const costsCoins = ({ modulePrice }: Pick<Module, 'modulePrice'>) =>
  ApplicationSettingsHelper.hasLearningWallet && modulePrice > 0;

type Priced = Pick<Module, 'moduleId' | 'modulePrice'>;
type Bought = Priced & Partial<Pick<LearnerModule, 'isEnrolledAlready' | 'isInWaitlist'>>;

/** Modules whose enrolment request got no reply from the server: it may or may not have taken their price. */
const inDoubt = new Set<number>();
/**
 * How often the server has taken a price since the start of the app, to notice balances that are out of date.
 */
let purchases = 0;

async function refresh() {
  const before = purchases;
  try {
    const balance = await getWalletBalance();
    // If something was bought since the request, its reply may still contain the coins that were spent.
    if (balance !== undefined && purchases === before) changeBalance(balance);
  } catch (failure) {
    logFailure('ModuleDetailsView', failure);
  }
}

/** Call this when the server has taken the price of a module: it updates every view of the balance. */
export function takePrice(module: Bought) {
  if (!costsCoins(module)) return;
  purchases += 1;
  // An earlier try without a reply may have paid already, so only the server knows the balance.
  if (inDoubt.delete(module.moduleId)) {
    void refresh();
    return;
  }
  const before = readNumber(balanceNow(), 0);
  const after = Number((before - module.modulePrice).toFixed(2));
  // Another batch of the same module may cost nothing more: then the server's balance is right at once.
  const isFirst = !module.isEnrolledAlready && !module.isInWaitlist;
  if (isFirst) rememberPurchase(before, after, () => inDoubt.has(module.moduleId));
  changeBalance(after);
}

export function doubtBalance(module: Priced, failure: unknown) {
  if (!costsCoins(module) || !mayHaveArrived(failure)) return;
  inDoubt.add(module.moduleId);
  void refresh();
}

/** The coins that the learner can spend. Call `refresh` after a payment. */
export function useWalletBalance() {
  const [walletBalance, setWalletBalance] = useState(balanceNow);
  useAppEvent('walletBalanceChanged', setWalletBalance);
  useEffect(() => {
    if (inDoubt.size > 0) void refresh();
  }, []);
  return { walletBalance, refresh };
}
