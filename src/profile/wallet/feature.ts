import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';

declare module '../../shell/routes' {
  interface Routes {
    PAYMENT_GATEWAY_SCREEN: { url?: string; amount: number | string; onGoBack?: () => void };
  }
}

export const wallet: Feature = {
  screens: { PAYMENT_GATEWAY_SCREEN: { header: stackHeader({ text: ({ drawer }) => drawer.walletTitle }) } },
};
