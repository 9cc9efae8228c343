import type { Navigation } from '../../core/Navigation';
import { screenBack } from '../../shell/navigation/headers/backRules';
import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import type { OJT, OJTCounts } from '../OJTAPIHelper';
import type { OJTVerificationCodeType } from '../ojtVocabulary';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    OJT_HISTORY: {
      isHistory: true;
      /** One of `OJTType`: the tab to show first. */
      ojtType?: string;
    };
    OJT_MENTOR_COMPLETED_VIEW: { ojt: OJT };
    OJT_OTP_VIEW: { ojt: OJT; verificationCodeType: OJTVerificationCodeType };
    OJT_TAB_VIEW: {
      isFromNotification?: boolean;
      /** Given by the inbox. The training with `ojtId` shows its details from the start. */
      ojtItem?: { countData?: OJTCounts; ojtType?: string; ojtId?: number | string };
    };
    OJT_WEB_VIEW: {
      ojt: OJT;
      postMessageType: 'OJT_CHECK_LIST' | 'OJT_CHECK_LIST_HISTORY';
      /** True to only read the last response. */
      fromHistory?: boolean;
      /** Called instead of going back. */
      onClose?: () => void;
    };
    /** `onAnimationComplete` gets the navigation of this screen, in order to replace it. */
    OTP_VERIFICATION_SUCCESS_VIEW: { onAnimationComplete: (navigation: Navigation) => void };
  }
}

declare module '../../core/events/events' {
  interface Events {
    refreshOjtList: [];
  }
}

const loadTabs = async () => (await import('./OJTTabView')).OJTTabView;

/** On-the-job trainings: learner and evaluator each use their phone, from the first code to the result. */
export const onTheJobTraining: Feature = {
  screens: {
    OJT_HISTORY: { isColumn: true, load: loadTabs, header: sharedHeader },
    OJT_MENTOR_COMPLETED_VIEW: {
      load: async () => (await import('./OJTMentorCompletedView')).OJTMentorCompletedView,
      header: { headerShown: false, gestureEnabled: false },
    },
    OJT_OTP_VIEW: {
      load: async () => (await import('./OJTOtpView')).OJTOtpView,
      secureAs: 'OTP_VIEW',
      header: stackHeader({ titleParam: 'headerTitle' }),
    },
    OJT_TAB_VIEW: { isColumn: true, load: loadTabs, header: sharedHeader },
    OJT_WEB_VIEW: {
      load: async () => (await import('./OJTWebView')).OJTWebView,
      // The swipe back would leave without asking about unsaved input.
      header: stackHeader({
        titleParam: 'headerTitle',
        back: screenBack('backPress'),
        gestureEnabled: false,
      }),
    },
    OTP_VERIFICATION_SUCCESS_VIEW: {
      load: async () => (await import('./OTPVerificationSuccess')).OTPVerificationSuccess,
      header: { headerShown: false },
    },
  },
  notificationHandlers,
};
