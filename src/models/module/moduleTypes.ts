import { buildSettings } from '../../platform/buildSettings';

export const ModuleTypes = {
  SELFPACED: 1,
  LIVE: 2,
  MOOC: 3,
  CLASSROOM: 4,
  ARTIFACT: 5,
  OJT: 8,
  TRAINING: 9,
} as const;

/** Some records hold these names in place of the numbers above. */
export const ModuleTypesName = {
  SELF_PACED: 'Self-paced',
  MOOC: 'Mooc',
  CLASSROOM: 'Classroom',
  LIVE: 'Live',
} as const;

export const CertificateContextTypes = {
  SELFPACED: 1,
  LIVE: 2,
  MOOC: 3,
  CLASSROOM: 4,
  ARTIFACT: 5,
  JOURNEY: 100,
} as const;

/**
 * The states of modules and of classroom batches. 3 means reopened for a module, and completed for a batch.
 */
export const States = { DRAFT: 1, PUBLISHED: 2, REOPENED: 3, REPUBLISHED: 4, COMPLETED: 3 } as const;

/** A learner's progress. */
export const Status = {
  NOT_STARTED: 1,
  STARTED_BUT_NOT_COMPLETED: 2,
  COMPLETED: 3,
  LOCKED: 4,
  NOT_COMPLETED: 5,
} as const;

export const ArtefactsStatus = { COMPLETED: 1, NOT_COMPLETED: 2 } as const;

/** How a learner came into a module or batch. */
export const ModuleEnrollmentTypes = { PUSH: 1, SELF: 2, Manager: 3 } as const;

/** The same numbers mean the opposite in `ModuleEnrollmentTypes`, which the enrolment requests use. */
export const EnrollmentTypes = { SELF: 1, PUSH: 2 } as const;

export const LiveModuleAttendanceStatus = { ATTENDED: 1, ABSENT: 2, UNKNOWN: 3 } as const;

export const ParticipantMode = { CONFIRMED: 1, WAITING: 2, NOTENROLLED: 3 } as const;

export const ModuleEnrollmentErrorCode = {
  USER_EMAIL_UNAVAILABLE: 1,
  APPROVAL_MANAGER_EMAIL_UNAVAILABLE: 6,
} as const;

const poster = (fileName: string) => `${buildSettings.ASSET_STORE_URL}/Images/${fileName}`;

/** For modules without a picture of their own. */
export const PosterImages = {
  SELF_PACED: poster('SelfpacedModulePoster.jpg'),
  CLASS_ROOM: poster('ClassroomModulePoster.jpg'),
  LIVE_MODULE: poster('LiveModulePoster.jpg'),
  MOOC_MODULE: poster('MoocModulePoster.png'),
};
