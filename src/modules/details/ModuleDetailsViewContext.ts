import { createContext } from 'react';
import type { LearnerModule } from '../../models/module/LearnerModule';

/** Called with the learner's previous batch (0 for none) and their new one. */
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
   * For the list of batches: both enrol in a batch, the second one after adding the module's skill to the
   * learner. They resolve when the enrolment has begun, or was not allowed.
   */
  enrollToModule: (batch: OpenedBatch, onEnrolled?: OnEnrolled) => Promise<void>;
  enrollToNewSkill: (batchId: number, onEnrolled?: OnEnrolled) => Promise<void>;
  enrolledBatchId: number;
  /** The batch that the learner was in when the page opened. */
  initialEnrolledBatchId: number;
  batchToEnroll: number;
  isExploreView: true;
  isFromNotification: boolean;
  /** Called when the list of batches has loaded, which then replaces the enrol button. */
  onBatchesLoad: () => void;
  openModule: (batch?: OpenedBatch) => void;
  /** Whether the batches have to reload, because the module has. */
  isRefreshBatchTab: boolean;
  setRefreshBatchTab: (isNeeded: boolean) => void;
  onUpdateLanguagesCountForActivities: (languages: readonly unknown[]) => void;
  isJourneyMode: boolean;
  journeyEnrollmentType: number;
}

export const ModuleDetailsViewContext = createContext<ModuleDetailsContext | null>(null);
