import { AppHelper } from '../../core/AppHelper';
import { DateHelper } from '../../core/dates/DateHelper';
import { withList } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { expectReply } from '../../core/requests/expectReply';
import { getJson, postJson } from '../../core/requests/request';
import { throwIfRefused } from '../../core/requests/throwIfRefused';
import { type ApprovalAction, ApprovalConstants } from './ApprovalConstants';

/** One level of approvers. A request passes through all levels in turn. */
export interface ApproverMapping {
  orderNo: number;
  approverId?: number;
  /** "Unassigned Approver" while nobody is assigned. */
  approverName?: string;
  /** Who acted in the approver's place. */
  proxyId?: number;
  proxyName?: string;
  /** One of `APPROVAL_STATUS_TYPE`; anything else means that nobody is assigned yet. */
  status: string;
  requestedDate?: string;
  respondedDate?: string;
  /** Why the level declined. */
  comments?: string;
}

export interface ApprovalRequest {
  workflowId: number;
  /** Id of the module or of the external training. */
  entityId: number | string;
  entityName: string;
  /** One of `ENTITY_TYPE`. */
  entityType: string;
  /** The learner whom the request is for. */
  userId: number;
  userDisplayName: string;
  requestedById: number;
  requestedByName: string;
  /** In days. */
  age?: number | null;
  /** The levels of approvers, in their order. Cards show and answer the first one. */
  approverMappings: ApproverMapping[];
  formId?: number;
  submissionId?: number;
  submissionType?: string;
  mappingType?: string;
  batchId?: number;
  toPreview?: boolean;
  /** Added by the app: the module's details, and the pop-up to show. */
  moduleDetails?: any;
  modalType?: string;
}

export interface ApprovalPage {
  data: ApprovalRequest[];
  /** True if there are more pages. */
  isTruncated: boolean;
}

export interface ApprovalListOptions {
  /** True for the user's own requests, false for those that wait for the user's approval. */
  isLearner?: boolean;
  offset?: number;
  limit?: number;
  searchText?: string;
}

const workflows = (path: string) =>
  AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.APPROVER_WORKFLOW, `api/workflows/${path}`);

async function fetchPage(
  list: 'request' | 'history',
  { isLearner = true, offset = 0, limit = 1, searchText = '' }: ApprovalListOptions = {},
): Promise<ApprovalPage> {
  const role = isLearner
    ? 'isLearner=true'
    : `isApprover=true&ApproverId=${urlPart(AppHelper.getAppUser().userId)}`;
  const page = `offset=${offset}&limit=${limit}&SearchText=${urlPart(searchText)}`;
  const rest =
    'SortColumn=UserDisplayName&SortBy=asc&isAgeFilter=true&isStatusFilter=false&MinAge=0&MaxAge=100';
  const asked = getJson<ApprovalPage>(workflows(`${list}/?${role}&${page}&${rest}`));
  return withList(await expectReply(asked), 'data');
}

const fetchModule = (entityId: number | string, query: string) =>
  expectReply<any>(
    getJson(AppHelper.getApiUrl(`api/module/getSharedModuleForExploration/${urlPart(entityId)}?${query}`)),
  );

/** The service sometimes fails with the text "true": then it has saved the answer anyway. */
const isDone = (failure: unknown) => (failure as AjaxFailure | undefined)?.responseText === 'true';

/** Requests for enrolments that somebody has to approve. */
export const ApprovalWorkflowAPIHelper = {
  getApprovalWorkflowRequests: (options?: ApprovalListOptions) => fetchPage('request', options),
  getApprovalWorkflowHistory: (options?: ApprovalListOptions) => fetchPage('history', options),

  /** Answers the first level of a request. Only a rejection has comments. An empty reply is a success. */
  async workflowApprovalAction(
    request: ApprovalRequest,
    action: ApprovalAction,
    comments = '',
  ): Promise<unknown> {
    const { orderNo, approverId = 0, proxyId = 0, proxyName = '' } = request.approverMappings[0];
    const isRejected = action === ApprovalConstants.APPROVAL_ACTION_TYPE.REJECTED;
    try {
      const reply = await postJson(workflows(`${urlPart(request.workflowId)}/approval-action`), {
        ...request,
        orderNo,
        approverId,
        proxyId,
        proxyName,
        action,
        timezoneOffsetInMins: DateHelper.getTimeZoneOffset(),
        ...(isRejected && { comments }),
      });
      throwIfRefused(reply);
      return reply ?? true;
    } catch (failure) {
      if (isDone(failure)) return 'true';
      throw failure;
    }
  },

  getRequestItemDetails: (entityId: number | string, isJourneyMode = false) =>
    fetchModule(entityId, `isJourneyMode=${isJourneyMode}&toPreview=true`),

  getModuleDetails: (moduleId: number | string, isJourneyMode = false) =>
    fetchModule(moduleId, `isJourneyMode=${isJourneyMode}`),

  /** The module with the batch that the learner is invited to. */
  getSharedModuleForExploration: ({
    entityId,
    batchId = 0,
    toPreview = true,
  }: Pick<ApprovalRequest, 'entityId' | 'batchId' | 'toPreview'>) =>
    fetchModule(entityId, `toPreview=${toPreview}&batchId=${urlPart(batchId)}`),

  getUserDetails: ({ userId }: Pick<ApprovalRequest, 'userId'>) =>
    expectReply<{
      userName: string;
      /** If the value was chosen from a list, `fieldValue` is its number and `listItemValue` its text. */
      organizationalMetaDataFields?: { fieldName: string; fieldValue: string; listItemValue?: string }[];
    }>(
      getJson(
        AppHelper.getApiUrl(
          `api/usermanagement/getUserDetails?inputUserId=${urlPart(userId)}&checkForAdminAccess=false`,
        ),
      ),
    ),
};
