/** How far the approval of a journey has come; for the learner's progress see `CompletionStatus`. */
export const Status = {
  DRAFT: 1,
  SUBMITTED: 2,
  APPROVED: 3,
  REJECTED: 4,
  STARTED: 5,
  COMPLETED: 6,
  RESUBMITTED: 7,
  REOPENED: 8,
} as const;

/** The learner's progress. */
export const CompletionStatus = { NOT_STARTED: 1, IN_PROGRESS: 2, COMPLETED: 3 } as const;

/** Whether the modules are assigned on enrolment or one after the other. */
export const AssignmentTypes = { ALL_AT_ONCE: 1, AS_I_LEARN: 2 } as const;

/** The learner takes the modules in any order, one after the other, or by launch day. */
export const AssignmentFlows = { FLEXIBLE: 1, RIGID: 2, DRIP: 3 } as const;

export const Types = { STANDARD: 1, ADAPTIVE: 2 } as const;

export const EnrollmentType = { NOT_ENROLLED: 0, PUSH: 1, SELF_ENROLLABLE: 2 } as const;

export const LearningItemType = { MODULE: 1, ARTIFACTS: 2, COACHING: 3, EVALUATION: 4, OJT: 5 } as const;

export const EvaluationCompletionStatus = { NOT_STARTED: 1, IN_PROGRESS: 2, COMPLETED: 3 } as const;

/** Filters for the list of journeys; `FilterValues` has the number of each. */
export const FilterOptions = { JOURNEY_STATUS: 'journeyStatus', DURATION: 'duration' } as const;
export const FilterValues = { JOURNEY_STATUS: 1, DURATION: 2 } as const;

/** The learner's progress in one module of the journey. */
export const ModuleStatus = { NOT_STARTED: 1, IN_PROGRESS: 2, COMPLETED: 3 } as const;
