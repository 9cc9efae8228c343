import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { ExploreModulesDataHelper } from '../../../modules/lists/ExploreModulesDataHelper';
import { AssignmentAPIHelper } from '../../../player/AssignmentAPIHelper';
import { ApprovalWorkflowAPIHelper } from '../../approvals/ApprovalWorkflowAPIHelper';
import { OJTAPIHelper, type OJTCounts } from '../../OJTAPIHelper';

export interface Inbox {
  /** Surveys and feedback. */
  evaluations: any[];
  hasAssessments: boolean;
  hasOwnRequests: boolean;
  hasRequestsToApprove: boolean;
  trainings: OJTCounts | null;
}

export const emptyInbox: Inbox = {
  evaluations: [],
  hasAssessments: false,
  hasOwnRequests: false,
  hasRequestsToApprove: false,
  trainings: null,
};

const hasRequests = async (isLearner: boolean) => {
  const page = await ApprovalWorkflowAPIHelper.getApprovalWorkflowRequests({
    isLearner,
    offset: 0,
    limit: 1,
  });
  return Boolean(page.data?.length);
};

/** Asks all services that may have tasks for the user. Rejects only if all of them fail. */
export async function loadInbox(held: Inbox, onEvaluations: (serviceUrl: string) => void): Promise<Inbox> {
  const { isApprovalWorkflowEnabled, ojtConfiguration } = ApplicationSettingsHelper;
  let hasAnswer = false;
  /** If a service fails, its last reply stays, and the others are shown anyway. */
  const orHeld = async <Value>(asked: Promise<Value>, former: Value): Promise<Value> => {
    try {
      const value = await asked;
      hasAnswer = true;
      return value;
    } catch {
      return former;
    }
  };
  const fetchEvaluations = async () => {
    const { response, serviceUrl } = await ExploreModulesDataHelper.retrieveMyPendingEvaluations();
    onEvaluations(serviceUrl);
    return response;
  };
  const [evaluations, hasAssessments, hasOwnRequests, hasRequestsToApprove, trainings] = await Promise.all([
    orHeld(fetchEvaluations(), held.evaluations),
    orHeld(AssignmentAPIHelper.getPendingFeedbacksCount(), held.hasAssessments),
    isApprovalWorkflowEnabled && orHeld(hasRequests(true), held.hasOwnRequests),
    isApprovalWorkflowEnabled && orHeld(hasRequests(false), held.hasRequestsToApprove),
    ojtConfiguration.isEnabled === true ? orHeld(OJTAPIHelper.ojtCount(), held.trainings) : null,
  ]);
  if (!hasAnswer) throw new Error('None of the services for evaluations answers');
  return { evaluations, hasAssessments, hasOwnRequests, hasRequestsToApprove, trainings };
}
