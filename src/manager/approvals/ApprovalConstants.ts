const names = <Name extends string>(...list: Name[]) =>
  Object.fromEntries(list.map((name) => [name, name])) as { readonly [Key in Name]: Key };

/** Values that the approval service and the forms web app use. */
export const ApprovalConstants = {
  /** The values on a request's card that can be tapped; each opens its own pop-up. */
  APPROVAL_ROW_VALUE_TYPE: names('USER_NAME', 'MODULE_NAME', 'APPROVAL_STATUS'),
  /** The app sends only the first two. */
  APPROVAL_ACTION_TYPE: names('APPROVED', 'REJECTED', 'DECLINED', 'NA'),
  /** The decision of one level of approvers. */
  APPROVAL_STATUS_TYPE: names('ACCEPTED', 'IN_PROGRESS', 'DECLINED'),
  APPROVAL_WORKFLOW_STATUS: names('ACTIVE', 'IN_ACTIVE'),
  ENTITY_TYPE: names('SELF_PACED_MODULE', 'LIVE_MODULE', 'MOOC_MODULE', 'ILT', 'EXTERNAL_TRAININGS'),
  /** The service's replies to a request for an enrolment. */
  MODULE_ENROLL_STATUS: names('RAISED_REQUEST', 'REQUEST_ALREADY_EXISTS', 'BYPASSED_REQUEST'),
  /** SELF: learners ask for themselves. PUSH: managers ask for others. */
  MODULE_ENROLL_REQUEST_TYPE: { BOTH: 1, SELF: 2, PUSH: 3 },
  /** Which parts of an external training need an approval. */
  MAPPING_TYPE: names('ONLY_COMPLETION', 'REQUEST_AND_COMPLETION'),
  SUBMISSION_TYPE: names('REQUEST', 'COMPLETION'),
  FORMUSER_CONTEXT: names('LEARNER', 'APPROVER'),
  /** The list from which the forms web app was opened. */
  FORM_EDIT_ACCESS_SOURCE: names('REQUESTS_TO_APPROVE', 'LEARNING_REQUEST'),
} as const;

export type ApprovalAction = 'APPROVED' | 'REJECTED';
