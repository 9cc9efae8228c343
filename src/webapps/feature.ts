import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { type BackRule, pop, tellThen } from '../shell/navigation/headers/backRules';
import { stackHeader } from '../shell/navigation/headers/stackHeader';
import type { Feature, ScreenProps } from '../shell/registry';
import { notificationHandlers } from './notificationHandlers';

const ownHeader = { headerShown: false };

const leaveAssessment: BackRule = tellThen('onClose', (props) => {
  if (props.route.params?.isDripJourney === true) pop(props);
});

const assessmentHeader = (props: ScreenProps) => ({
  ...stackHeader({ titleParam: 'headerTitle', back: leaveAssessment })(props),
  headerShown: props.route.params?.showHeader === true,
});

export const webapps: Feature = {
  screens: {
    ADAPTIVE_ASSESMENT_WEB_VIEW: { header: assessmentHeader },
    CAREER_ADVANCEMENT_WEB_VIEW: { header: ownHeader },
    CAREER_UPSKILLING_REQUEST: { header: stackHeader({ titleParam: 'headerTitle' }) },
    CUSTOM_VORNHALE_DASHBOARD: { header: stackHeader({ text: ({ ojt }) => ojt.customVornhaleDashboard }) },
    FLE_WEB_EXTERNAL_PAGE_VIEW: { header: ownHeader },
    LXP_ONBOARDING_AVATAR_SELECTION: { header: ownHeader },
    LXP_ONBOARDING_ROLE_SELECTION: { header: ownHeader },
    LXP_ONBOARDING_SKILL_SELECTION: { header: ownHeader },
  },
  drawerEntries: [
    {
      key: 'customManagerDashboard',
      order: 100,
      menu: 'dashboard',
      title: ({ ojt }) => ojt.customVornhaleDashboard,
      isVisible: () => ApplicationSettingsHelper.isCustomOjtManagerDashboardEnabled,
      path: ['CUSTOM_VORNHALE_DASHBOARD'],
    },
  ],
  notificationHandlers,
};
