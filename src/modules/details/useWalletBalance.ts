import { useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { logFailure } from '../../models/logFailure';
import { getWalletBalance } from './walletRequests';

/** What the learner can spend; `refresh` after a payment. */
export function useWalletBalance() {
  const [walletBalance, setWalletBalance] = useState<number>(() => AppHelper.getAppUser().walletBalance || 0);
  const refresh = async () => {
    try {
      const balance = await getWalletBalance();
      if (balance === undefined) return;
      AppHelper.getAppUser().updateWalletBalance(balance);
      setWalletBalance(balance);
    } catch (failure) {
      logFailure('ModuleDetailsView', failure);
    }
  };
  return { walletBalance, refresh };
}
