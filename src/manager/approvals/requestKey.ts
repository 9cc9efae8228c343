import type { ApprovalRequest } from './ApprovalWorkflowAPIHelper';

/** Tells requests apart, also when somebody asks for the same once more. */
export const requestKey = (request: ApprovalRequest) => {
  const { workflowId, entityId, batchId, submissionId, userId, approverMappings } = request;
  const { requestedDate } = approverMappings?.[0] ?? {};
  return [workflowId, entityId, batchId, submissionId, userId, requestedDate].join('/');
};
