import { AppHelper } from '../../core/AppHelper';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { isSameId } from '../../core/lib/isSameId';
import { readRecords } from '../../core/lib/readValues';
import { ModuleTypes } from './moduleTypes';
import { entityPath, fetchWorkflowMapping, raiseEnrollRequest } from './requests';

/** Who asks for an enrolment: the learner, or a manager for a reportee. */
const RequestType = { SELF: 2, PUSH: 3 } as const;

const entityTypes: Record<number, string> = {
  [ModuleTypes.SELFPACED]: 'SELF_PACED_MODULE',
  [ModuleTypes.MOOC]: 'MOOC_MODULE',
  [ModuleTypes.CLASSROOM]: 'ILT',
};

/** The name of a kind of module in approval requests; false for kinds that need no approval. */
export const getEntityTypeText = (moduleType: number): string | false => entityTypes[moduleType] ?? false;

export interface WorkflowEntity {
  moduleId: number;
  entityType?: string | false;
  batchId?: number | '';
  batchName?: string | null;
  moduleName?: string;
  name?: string;
  moduleCost?: number;
  /** The module's record, which may list its batches. */
  moduleData?: any;
}

export type WorkflowEnrollDecision = { shouldEnroll: true } | { shouldEnroll: false; alertMessage: string };

function approvalFlowStatus(reply: unknown): WorkflowEnrollDecision {
  const { module } = CurrentLanguage.Language;
  const refuse = (text: string): WorkflowEnrollDecision => ({
    shouldEnroll: false,
    alertMessage: fillTerms(text),
  });
  if (reply === 'RAISED_REQUEST') return refuse(module.raisedRequestAlertMessage);
  if (reply === 'REQUEST_ALREADY_EXISTS') return refuse(module.requestExistsAlertMessage);
  return reply === true ? refuse(module.requestToAddLearners) : { shouldEnroll: true };
}

function entityName({ moduleName, name, batchId, batchName, moduleData }: WorkflowEntity): string {
  const ownName = moduleName || name || '';
  if (!batchId) return ownName;
  const listed = readRecords(moduleData?.classRoomBatches).find((batch) => isSameId(batch.batchId, batchId));
  return `${ownName}~${listed?.batchName ?? batchName ?? ''}`;
}

/** Asks for approval if the module's enrolments need it. The result says whether to enrol now. */
export async function enrollToWorkflowEntity(
  entity: WorkflowEntity,
  reporteeId?: number,
): Promise<WorkflowEnrollDecision> {
  const { moduleId, batchId } = entity;
  const entityType = entity.entityType ?? '';
  const mapping = await fetchWorkflowMapping(moduleId, entityType);
  if (mapping?.status !== 'ACTIVE') return { shouldEnroll: true };
  const path = reporteeId
    ? 'api/workflows/bulk/raise-request'
    : `${entityPath(moduleId, entityType)}/raise-request`;
  const reply = await raiseEnrollRequest(path, {
    workflowId: mapping.workflowId,
    userIds: [reporteeId || AppHelper.getAppUser().userId],
    entityId: moduleId,
    entityName: entityName(entity),
    entityType,
    raisedRequestType: reporteeId ? RequestType.PUSH : RequestType.SELF,
    cost: entity.moduleCost ?? 0,
    timezoneOffsetInMins: new Date().getTimezoneOffset(),
    ...(batchId && { batchId }),
  });
  const decision = approvalFlowStatus(reply);
  if (!decision.shouldEnroll) fireRefreshEvents('changedRequests');
  return decision;
}
