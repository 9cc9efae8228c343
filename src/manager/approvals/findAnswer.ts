import { isSamePage } from '../../ui/lists/usePagedList';
import { type ApprovalAction, ApprovalConstants } from './ApprovalConstants';
import { type ApprovalRequest, ApprovalWorkflowAPIHelper } from './ApprovalWorkflowAPIHelper';
import { requestKey } from './requestKey';

const LIMIT = 10;
const { APPROVAL_ACTION_TYPE, APPROVAL_STATUS_TYPE } = ApprovalConstants;

const answers: Record<string, ApprovalAction> = {
  [APPROVAL_STATUS_TYPE.ACCEPTED]: APPROVAL_ACTION_TYPE.APPROVED,
  [APPROVAL_STATUS_TYPE.DECLINED]: APPROVAL_ACTION_TYPE.REJECTED,
};

/** The decision about a request, from the history; undefined while the request is open. */
export async function findAnswer(request: ApprovalRequest): Promise<ApprovalAction | undefined> {
  const key = requestKey(request);
  let before: ApprovalRequest[] | undefined;
  for (let offset = 0; ; offset += LIMIT) {
    const { data, isTruncated } = await ApprovalWorkflowAPIHelper.getApprovalWorkflowHistory({
      isLearner: false,
      offset,
      limit: LIMIT,
      searchText: request.userDisplayName,
    });
    const found = data.find((one) => requestKey(one) === key);
    if (found) return answers[found.approverMappings[0]?.status];
    if (!isTruncated || data.length === 0 || isSamePage(data, before)) return undefined;
    before = data;
  }
}
