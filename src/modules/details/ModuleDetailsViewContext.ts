import { createContext } from 'react';
import type { LearnerModule } from '../../models/module/LearnerModule';

/** Told of the batch that a learner was in, 0 for none, and of the new one. */
export type OnEnrolled = (oldBatchId: number, newBatchId: number) => void;

export interface OpenedBatch {
  batchId?: number;
  batchName?: string;
}

/** What the module's page shares with its tabs. */
export interface ModuleDetailsContext {
  moduleData: LearnerModule;
  /** One of `LearnerModule.EnrollmentStatus`. */
  enrollStatus: number;
  /**
   * For the batches: both enrol in the batch, the second one after adding the module's skill to the learner.
   * They resolve once the enrolment is under way, or was not allowed.
   */
  enrollToModule: (batch: OpenedBatch, onEnrolled?: OnEnrolled) => Promise<void>;
  enrollToNewSkill: (batchId: number, onEnrolled?: OnEnrolled) => Promise<void>;
  enrolledBatchId: number;
  /** The batch that the learner was in when the page opened. */
  initialEnrolledBatchId: number;
  batchToEnroll: number;
  isExploreView: true;
  isFromNotification: boolean;
  /** The list of batches takes over from the enrol button. */
  onBatchesLoad: () => void;
  openModule: (batch?: OpenedBatch) => void;
  /** The module was loaded anew, so the batches have to be as well. */
  isRefreshBatchTab: boolean;
  setRefreshBatchTab: (isNeeded: boolean) => void;
  onUpdateLanguagesCountForActivities: (languages: readonly unknown[]) => void;
  isJourneyMode: boolean;
  journeyEnrollmentType: number;
}

export const ModuleDetailsViewContext = createContext<ModuleDetailsContext | null>(null);
