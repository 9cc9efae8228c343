import { type BackRule, pop, tellThen } from '../shell/navigation/headers/backRules';
import { stackHeader } from '../shell/navigation/headers/stackHeader';
import type { Feature, ScreenProps } from '../shell/registry';

const leaveAssessment: BackRule = tellThen('onClose', (props) => {
  if (props.route.params?.isDripJourney === true) pop(props);
});

const assessmentHeader = (props: ScreenProps) => ({
  ...stackHeader({ titleParam: 'headerTitle', back: leaveAssessment })(props),
  headerShown: props.route.params?.showHeader === true,
});

export const webapps: Feature = {
  screens: { ADAPTIVE_ASSESMENT_WEB_VIEW: { header: assessmentHeader } },
};
