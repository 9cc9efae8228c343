import { createContext } from 'react';
import type { ModuleBatch } from '../../../models/classroom/ModuleBatch';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import type { useLoad } from '../../../ui/lists/useLoad';
import type { LearnerActivity } from './LearnerActivity';
import type { Trainer } from './requests';

/** How far a load has come, as `DataFetchAndDisplayPattern` shows it. */
type LoadStatus = Pick<ReturnType<typeof useLoad>, 'loadingState' | 'error' | 'retry'>;

/** What the classroom's page shares with its tabs. */
export interface ClassroomModuleDetailsContext {
  moduleData: LearnerModule;
  /** The activities that the learner may see now. */
  activities: LearnerActivity[];
  /** Empty until `peopleLoad` has ended. */
  batchParticipants: { userId: number }[];
  batchInstructors: Trainer[];
  peopleLoad: LoadStatus;
  /** The learner's own batch, once it has been loaded. */
  batches: ModuleBatch[];
  batchLoad: LoadStatus;
  /** The session for which the scanner was opened, 0 for the whole batch. */
  selectedSession: number;
  showSpinner: boolean;
  openQRCodeScanner: (sessionId: number) => void;
  navigateToChangeBatch: () => void;
  unEnrollLearnerConfirmation: () => void;
  openAttachmentModal: () => void;
}

export const ClassroomModuleDetailsViewContext = createContext<ClassroomModuleDetailsContext | null>(null);
