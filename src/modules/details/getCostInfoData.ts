import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { Module } from '../../models/module/Module';

interface CostRow {
  title: string;
  price: string;
  color: string;
  /** Shows the picture of the wallet's currency. */
  showIcon: boolean;
}

type Priced = Pick<Module, 'modulePrice' | 'getModulePriceText'>;

export const isBalanceInsufficient = ({ modulePrice }: Priced, walletBalance: number) =>
  walletBalance - modulePrice < 0;

/** The module's price, the learner's balance, and what will be left of it. */
export function getCostInfoData(
  module: Priced,
  walletBalance: number,
  walletConfig: Record<string, any>,
): CostRow[] {
  const { wallet } = CurrentLanguage.Language;
  const { COST_COLOR, WALLET_COLOR, BALANCE_COLOR } = CurrentTheme.Theme;
  const isInsufficient = isBalanceInsufficient(module, walletBalance);
  const left = walletBalance - module.modulePrice;
  const rows: CostRow[] = [
    {
      title: fillTerms(wallet.moduleCost),
      price: module.getModulePriceText(walletConfig),
      color: COST_COLOR,
      showIcon: true,
    },
    {
      title: wallet.currentWalletBalance,
      price: isInsufficient ? wallet.unAllocated : module.getModulePriceText(walletConfig, walletBalance),
      color: WALLET_COLOR,
      showIcon: !isInsufficient,
    },
  ];
  if (left > 0) {
    rows.push({
      title: wallet.postEnrolment,
      price: module.getModulePriceText(walletConfig, left),
      color: BALANCE_COLOR,
      showIcon: true,
    });
  }
  return rows;
}
