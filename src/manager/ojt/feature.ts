import { screenBack } from '../../shell/navigation/headers/backRules';
import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    OJT_HISTORY: { isHistory?: boolean; ojtType?: string };
    OJT_TAB_VIEW: { isFromNotification?: boolean; ojtItem?: object };
  }
}

export const onTheJobTraining: Feature = {
  screens: {
    OJT_HISTORY: { header: sharedHeader },
    OJT_MENTOR_COMPLETED_VIEW: { header: { headerShown: false } },
    OJT_OTP_VIEW: { secureAs: 'OTP_VIEW', header: stackHeader({ titleParam: 'headerTitle' }) },
    OJT_TAB_VIEW: { header: sharedHeader },
    OJT_WEB_VIEW: { header: stackHeader({ titleParam: 'headerTitle', back: screenBack('backPress') }) },
    OTP_VERIFICATION_SUCCESS_VIEW: { header: { headerShown: false } },
  },
  notificationHandlers,
};
