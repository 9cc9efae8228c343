import { createContext } from 'react';
import type { ModuleBatch } from '../../../models/classroom/ModuleBatch';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import type { LearnerActivity } from './LearnerActivity';
import type { Trainer } from './requests';

/** What the classroom's page shares with its tabs. */
export interface ClassroomModuleDetailsContext {
  moduleData: LearnerModule;
  /** The activities that the learner may see now. */
  activities: LearnerActivity[];
  batchParticipants: { userId: number }[];
  batchInstructors: Trainer[];
  /** The learner's own batch, once it has been loaded. */
  batches: ModuleBatch[];
  /** The session for which the scanner was opened, 0 for the whole batch. */
  selectedSession: number;
  showSpinner: boolean;
  openQRCodeScanner: (sessionId: number) => void;
  navigateToChangeBatch: () => void;
  unEnrollLearnerConfirmation: () => void;
  openAttachmentModal: () => void;
}

export const ClassroomModuleDetailsViewContext = createContext<ClassroomModuleDetailsContext | null>(null);
