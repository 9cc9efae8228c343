import { textToBase64 } from '../../core/lib/base64';
import type { Navigation } from '../../core/Navigation';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { type ApprovalAction, ApprovalConstants } from './ApprovalConstants';
import type { ApprovalRequest } from './ApprovalWorkflowAPIHelper';

const { ENTITY_TYPE, MAPPING_TYPE, SUBMISSION_TYPE, FORMUSER_CONTEXT, FORM_EDIT_ACCESS_SOURCE } =
  ApprovalConstants;

export const isExternalTraining = ({ entityType }: ApprovalRequest) =>
  entityType === ENTITY_TYPE.EXTERNAL_TRAININGS;

function suffixOf({ mappingType, submissionType }: ApprovalRequest): string {
  if (mappingType === MAPPING_TYPE.ONLY_COMPLETION) return ' - C';
  if (mappingType !== MAPPING_TYPE.REQUEST_AND_COMPLETION) return '';
  if (submissionType === SUBMISSION_TYPE.COMPLETION) return ' - R&C - C';
  return submissionType === SUBMISSION_TYPE.REQUEST ? ' - R&C - R' : '';
}

/** For an external training, the suffix shows what was requested: the training or its completion. */
export const nameOfEntity = (request: ApprovalRequest): string =>
  isExternalTraining(request)
    ? `${request.entityName ?? ''} - Ext. Tr.${suffixOf(request)}`
    : request.entityName;

interface Origin {
  isLearner: boolean;
  isHistory: boolean;
  /** The approver's answer, if given since the list was loaded. */
  answer?: ApprovalAction;
}

/** Opens an external training in the forms web app. */
export function openTraining(
  navigation: Navigation,
  request: ApprovalRequest,
  { isLearner, isHistory, answer }: Origin,
): void {
  const payload = {
    userId: request.userId,
    entityId: request.entityId,
    entityType: request.entityType,
    formId: request.formId,
    submissionId: request.submissionId,
    submissionType: request.submissionType,
    completionType: request.mappingType,
    entityName: request.entityName,
    context: isLearner ? FORMUSER_CONTEXT.LEARNER : FORMUSER_CONTEXT.APPROVER,
    accessSource: isLearner
      ? FORM_EDIT_ACCESS_SOURCE.LEARNING_REQUEST
      : FORM_EDIT_ACCESS_SOURCE.REQUESTS_TO_APPROVE,
    isHistory: isHistory || undefined,
    approvalAction: isHistory ? '' : (answer ?? null),
  };
  navigateToScreen(navigation, RouteNames.FLE_WEB_EXTERNAL_PAGE_VIEW, {
    formData: `response/${textToBase64(JSON.stringify(payload))}`,
    isFromDeepLinking: true,
  });
}
