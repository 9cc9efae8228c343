import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';

declare module '../../shell/routes' {
  interface Routes {
    PAYMENT_GATEWAY_SCREEN: { url?: string; amount: number | string; onGoBack?: () => void };
  }
}

/** The learner's wallet of coins, and the payment page to buy more (`hasLearningWallet`). */
export const wallet: Feature = {
  screens: {
    MY_WALLET_VIEW: {
      isColumn: true,
      load: async () => (await import('./MyWalletView')).MyWalletView,
      header: stackHeader({ text: ({ drawer }) => drawer.walletTitle }),
    },
    PAYMENT_GATEWAY_SCREEN: {
      load: async () => (await import('./PaymentGatewayView')).PaymentGatewayView,
      header: stackHeader({ text: ({ drawer }) => drawer.walletTitle }),
    },
  },
  drawerEntries: [
    {
      key: 'wallet',
      order: 15,
      title: ({ drawer }) => drawer.walletTitle,
      isVisible: () => ApplicationSettingsHelper.hasLearningWallet,
      path: ['MY_WALLET_VIEW'],
    },
  ],
};
