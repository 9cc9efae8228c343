const names = <Name extends string>(...list: Name[]) =>
  Object.fromEntries(list.map((name) => [name, name])) as { readonly [Key in Name]: Key };

/** The words of the approval service, and those that go to the forms web app. */
export const ApprovalConstants = {
  /** What can be tapped on a request's card, each with a pop-up of its own. */
  APPROVAL_ROW_VALUE_TYPE: names('USER_NAME', 'MODULE_NAME', 'APPROVAL_STATUS'),
  /** Approvers send the first two; the others are only read. */
  APPROVAL_ACTION_TYPE: names('APPROVED', 'REJECTED', 'DECLINED', 'NA'),
  /** How far one level of approvers is. */
  APPROVAL_STATUS_TYPE: names('ACCEPTED', 'IN_PROGRESS', 'DECLINED'),
  APPROVAL_WORKFLOW_STATUS: names('ACTIVE', 'IN_ACTIVE'),
  ENTITY_TYPE: names('SELF_PACED_MODULE', 'LIVE_MODULE', 'MOOC_MODULE', 'ILT', 'EXTERNAL_TRAININGS'),
  /** What the service says to somebody who asks for an enrolment. */
  MODULE_ENROLL_STATUS: names('RAISED_REQUEST', 'REQUEST_ALREADY_EXISTS', 'BYPASSED_REQUEST'),
  /** Learners ask for themselves, managers for others. */
  MODULE_ENROLL_REQUEST_TYPE: { BOTH: 1, SELF: 2, PUSH: 3 },
  /** What of a training outside needs an approval. */
  MAPPING_TYPE: names('ONLY_COMPLETION', 'REQUEST_AND_COMPLETION'),
  SUBMISSION_TYPE: names('REQUEST', 'COMPLETION'),
  FORMUSER_CONTEXT: names('LEARNER', 'APPROVER'),
  /** The list from which the forms web app was opened. */
  FORM_EDIT_ACCESS_SOURCE: names('REQUESTS_TO_APPROVE', 'LEARNING_REQUEST'),
} as const;

export type ApprovalAction = 'APPROVED' | 'REJECTED';
