import type { ApprovalRequest } from './ApprovalWorkflowAPIHelper';

/** Identifies a request. The date tells it from an earlier request for the same training. */
export const requestKey = (request: ApprovalRequest) => {
  const { workflowId, entityId, batchId, submissionId, userId, approverMappings } = request;
  const { requestedDate } = approverMappings?.[0] ?? {};
  return [workflowId, entityId, batchId, submissionId, userId, requestedDate].join('/');
};
