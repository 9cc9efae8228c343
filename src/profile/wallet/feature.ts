import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';

export const wallet: Feature = {
  screens: { PAYMENT_GATEWAY_SCREEN: { header: stackHeader({ text: ({ drawer }) => drawer.walletTitle }) } },
};
