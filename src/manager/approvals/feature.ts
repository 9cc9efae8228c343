import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    APPROVAL_MODULE_LIST: {
      isLearner?: boolean;
      defaultTabIndex?: number;
      filterEntityId?: number;
    };
  }
}

/** Requests to learn: asking for them and deciding on them (`isApprovalWorkflowEnabled`). */
export const approvals: Feature = {
  screens: {
    APPROVAL_MODULE_LIST: {
      isColumn: true,
      load: async () => (await import('./ApprovalModuleList')).ApprovalModuleList,
      header: stackHeader({ text: ({ module }) => module.approvalWorkflow, isLarge: true }),
      // Own requests and those to approve are two screens: a notification about one leaves the other open.
      getId: ({ params }) => String(params?.isLearner ?? false),
    },
  },
  drawerEntries: [
    {
      key: 'requestsToApprove',
      order: 40,
      menu: 'dashboard',
      title: ({ peopleEvaluation }) => peopleEvaluation.requestsToApprove,
      isVisible: () => ApplicationSettingsHelper.isApprovalWorkflowEnabled,
      path: ['APPROVAL_MODULE_LIST'],
    },
    {
      key: 'approvalRequests',
      order: 50,
      menu: 'dashboard',
      title: ({ peopleEvaluation }) => peopleEvaluation.learningRequests,
      isVisible: () => ApplicationSettingsHelper.isApprovalWorkflowEnabled,
      path: ['APPROVAL_MODULE_LIST'],
      params: { isLearner: true },
    },
  ],
  notificationHandlers,
};
