import type { ModuleDetailsContext } from '../../details/ModuleDetailsViewContext';

type Required =
  | 'moduleData'
  | 'enrollStatus'
  | 'enrolledBatchId'
  | 'batchToEnroll'
  | 'enrollToModule'
  | 'enrollToNewSkill'
  | 'openModule';

/**
 * What the list of batches needs from the screen that contains it: that screen enrols the learner and opens
 * the module.
 */
export type BatchesHost = Pick<ModuleDetailsContext, Required> &
  Partial<Pick<ModuleDetailsContext, 'onBatchesLoad' | 'isRefreshBatchTab' | 'setRefreshBatchTab'>> & {
    /** The learner can't move to another batch. */
    isBound?: boolean;
    /** Enrolling in another batch replaces the learner's current one. */
    isChange?: boolean;
  };
