import type { Ref } from 'react';
import type { Navigation } from '../../core/Navigation';
import type { Module } from '../../models/module/Module';
import { useWalletBalance } from '../../profile/useWalletBalance';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { CourseCostModal } from './CourseCostModal';

interface ModulePurchaseProps {
  forwardedRef: Ref<ModalBoxHandle>;
  module: Module;
  navigation: Navigation;
  onBuy: () => void;
}

/** Shows what a module costs, and asks before it spends the learner's coins. */
export function ModulePurchase({ forwardedRef, module, navigation, onBuy }: ModulePurchaseProps) {
  const { walletBalance, refresh } = useWalletBalance();
  return (
    <CourseCostModal
      forwardedRef={forwardedRef}
      module={module}
      walletBalance={walletBalance}
      // The balance may have changed on another device, or by coins given back.
      onOpen={refresh}
      buyViaWallet={onBuy}
      openPayment={(url, amount) =>
        navigateToScreen(navigation, RouteNames.PAYMENT_GATEWAY_SCREEN, { url, amount, onGoBack: refresh })
      }
    />
  );
}
