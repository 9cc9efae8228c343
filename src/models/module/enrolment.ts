import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert } from '../../core/notices';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailureBriefly } from '../../core/showFailure';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { Utilities } from '../../core/utilities/Utilities';
import { logFailure } from '../logFailure';
import { RecommendedModulesHelper } from '../recommendations/RecommendedModulesHelper';
import { ViewSource } from '../recommendations/ViewSource';
import {
  enrollToWorkflowEntity,
  getEntityTypeText,
  type WorkflowEnrollDecision,
  type WorkflowEntity,
} from './approvalWorkflow';
import { ModuleTypes } from './moduleTypes';
import { type ApprovalStatus, getModuleApprovalStatus } from './requests';

/** The screen's own request for the enrolment. */
type EnrollFunction = (batchId: number, extra?: any) => void;

interface EnrollableModule extends Omit<WorkflowEntity, 'entityType' | 'batchId' | 'batchName'> {
  moduleType: number;
  recommended?: boolean;
}

interface EnrolmentQuestion {
  batchId?: number;
  batchName?: string;
  /** Whether to run the organisation's own check, too. */
  isCheckAsked?: boolean;
}

const COMPONENT = 'Module enrolment';

/** Shows the learner, who has pressed a button and waits, that the enrolment failed. */
function giveUp(failure: unknown) {
  logFailure(COMPONENT, failure);
  showFailureBriefly(CurrentLanguage.Language.common.alert.somethingWentWrong);
}

/**
 * The way to an enrolment: the organisation's own check, the choice of a batch, the approval workflow, and
 * then the screen's enrol function. Resolves when the chain has ended, wherever that was.
 */
export async function checkForPreEnrollCriteria(
  enroll: EnrollFunction,
  module: EnrollableModule,
  isCheckAsked: boolean,
  batchId = 0,
  batchName: string | null = null,
  onClassroomWithoutBatch: () => void = Utilities.emptyFn,
): Promise<void> {
  const checkUrl = ApplicationSettingsHelper.moduleBeforeEnrolEvent;
  if (isCheckAsked && checkUrl) await checkForApproval(checkUrl, enroll, module, batchId, batchName);
  else if (module.moduleType === ModuleTypes.CLASSROOM && !batchId) onClassroomWithoutBatch();
  else await onEnroll(enroll, module, batchId, batchName);
}

export async function checkForApproval(
  checkUrl: string,
  enroll: EnrollFunction,
  module: EnrollableModule,
  batchId: number,
  batchName: string | null,
): Promise<void> {
  let answer: ApprovalStatus;
  try {
    answer = await getModuleApprovalStatus(checkUrl, module.moduleId, batchId);
  } catch (failure) {
    giveUp(failure);
    return;
  }
  if (answer.proceedToEnrol === true || !answer.reasonText) {
    await onEnroll(enroll, module, batchId, batchName);
    return;
  }
  showAlert({
    message: answer.reasonText,
    buttons: [{ text: CurrentLanguage.Language.common.okayText }],
  });
}

export async function onEnroll(
  enroll: EnrollFunction,
  module: EnrollableModule,
  batchId: number,
  batchName?: string | null,
  extra?: any,
): Promise<void> {
  const entityType = getEntityTypeText(module.moduleType);
  if (!entityType || !ApplicationSettingsHelper.isApprovalWorkflowEnabled) {
    directEnroll(module, enroll, batchId, extra);
    return;
  }
  let decision: WorkflowEnrollDecision;
  try {
    decision = await enrollToWorkflowEntity({ ...module, batchId, batchName, entityType });
  } catch (failure) {
    giveUp(failure);
    return;
  }
  if (decision.shouldEnroll) directEnroll(module, enroll, batchId, extra);
  else {
    showAlert({
      message: decision.alertMessage,
      buttons: [{ text: CurrentLanguage.Language.common.okay }],
    });
  }
}

/**
 * Whether the learner may enrol now. False when they were refused, or when somebody has to approve first. For
 * a classroom module, name the batch.
 */
export async function mayEnroll(
  module: EnrollableModule,
  { batchId, batchName, isCheckAsked = true }: EnrolmentQuestion = {},
): Promise<boolean> {
  let isAllowed = false;
  const note = () => {
    isAllowed = true;
  };
  await checkForPreEnrollCriteria(note, module, isCheckAsked, batchId, batchName);
  return isAllowed;
}

async function logRecommendedEnrolment(itemId: number) {
  const category = await StorageHelper.getItemOrNull(StorageHelper.keys.keyRecommendationCategoryId);
  await RecommendedModulesHelper.logEvent({
    action: 'enrolled',
    viewSource: ViewSource.RECOMMENDED,
    itemType: 'module',
    itemId,
    category,
  });
}

export function directEnroll(module: EnrollableModule, enroll: EnrollFunction, batchId: number, extra?: any) {
  if (module.recommended === true) {
    logRecommendedEnrolment(module.moduleId).catch((failure) => logFailure(COMPONENT, failure));
  }
  enroll(batchId, extra);
}

/** The main API's path by which a manager enrols reportees. */
export function getReporteeEnrollToModuleUrl(moduleType: number): string | undefined {
  switch (moduleType) {
    case ModuleTypes.SELFPACED:
    case ModuleTypes.MOOC:
      return 'api/module/publishToReportees';
    case ModuleTypes.CLASSROOM:
      return 'api/module/enrollMyReporteesToClassRoomModule';
    case ModuleTypes.LIVE:
      return 'api/module/enrolltoLiveModule';
    default:
      return undefined;
  }
}
