import type { ModuleDetailsContext } from '../../details/ModuleDetailsViewContext';

type Required =
  | 'moduleData'
  | 'enrollStatus'
  | 'enrolledBatchId'
  | 'batchToEnroll'
  | 'enrollToModule'
  | 'enrollToNewSkill'
  | 'openModule';

/** What the list of batches needs of the screen around it, which enrols and opens the module. */
export type BatchesHost = Pick<ModuleDetailsContext, Required> &
  Partial<Pick<ModuleDetailsContext, 'onBatchesLoad' | 'isRefreshBatchTab' | 'setRefreshBatchTab'>> & {
    /** The learner has to stay in their batch. */
    isBound?: boolean;
    /** Another batch takes the place of the one that they are in. */
    isChange?: boolean;
  };
