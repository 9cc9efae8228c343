import { type BackRule, callThen, pop } from '../shell/navigation/headers/backRules';
import { stackHeader } from '../shell/navigation/headers/stackHeader';
import type { Feature, ScreenProps } from '../shell/registry';

declare module '../shell/routes' {
  interface Routes {
    ADAPTIVE_ASSESMENT_WEB_VIEW: {
      /** The skill's id in the platform's own library. */
      korvalSkillId: number;
      /** Gets the web app's report: `data.assessmentScores`, or `isErrorOccurred`. */
      onAssessmentCompleted?: (report: any) => void;
      onClose?: () => void;
      showHeader?: boolean;
      headerTitle?: string;
      isDripJourney?: boolean;
    };
  }
}

/** `onClose` closes the screen itself, except in journeys. */
const leaveAssessment: BackRule = callThen('onClose', (props) => {
  const { onClose, isDripJourney } = props.route.params ?? {};
  if (!onClose || isDripJourney === true) pop(props);
});

const assessmentHeader = (props: ScreenProps) => ({
  ...stackHeader({ titleParam: 'headerTitle', back: leaveAssessment })(props),
  headerShown: props.route.params?.showHeader === true,
});

/** The platform's own web apps, which `WebAppHost` shows inside the app. */
export const webapps: Feature = {
  screens: {
    ADAPTIVE_ASSESMENT_WEB_VIEW: {
      load: async () => (await import('./AdaptiveAssesmentWebView')).AdaptiveAssesmentWebView,
      header: assessmentHeader,
    },
  },
};
