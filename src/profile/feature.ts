import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { screenBack } from '../shell/navigation/headers/backRules';
import { stackHeader } from '../shell/navigation/headers/stackHeader';
import type { Feature } from '../shell/registry';
import { newCertificateHeader, profileHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

export const profile: Feature = {
  screens: {
    CREATE_CERTIFICATE_VIEW: { header: newCertificateHeader },
    ESignature: { header: stackHeader({ text: ({ module }) => module.pendingESignatures }) },
    MODULE_CERTIFICATE_VIEW: { header: { headerShown: false } },
    MY_CERTIFICATE_VIEW: { header: stackHeader({ titleParam: 'title' }) },
    MY_PROFILE_INFO_WEB_VIEW: {
      header: stackHeader({
        text: ({ PIIDataProtection }) => PIIDataProtection.PIIData,
        back: screenBack('onGoBack'),
      }),
    },
    MY_PROFILE_VIEW: { header: profileHeader },
    PAYMENT_GATEWAY_SCREEN: { header: stackHeader({ text: ({ drawer }) => drawer.walletTitle }) },
  },
  drawerEntries: [
    {
      key: 'Profile',
      order: 10,
      uniqueId: '1706004726720',
      title: ({ drawer }) => drawer.profileTitle,
      isVisible: () => ApplicationSettingsHelper.enableMyProfile,
      path: ['MY_PROFILE_VIEW'],
    },
    {
      key: 'eSignature',
      order: 60,
      menu: 'dashboard',
      title: ({ module }) => module.pendingESignatures,
      path: ['ESignature'],
    },
  ],
  notificationHandlers,
};
