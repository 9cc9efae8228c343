import type { ItemStatus } from '../journeyRules';

/** Decides what the lower row of an item's card shows. */
export type ItemState = 'start' | 'inProgress' | 'completed' | 'reopened';

/** An item without any progress data can be started. */
export function itemState({ isCompleted, isInProgress, isReopened }: ItemStatus): ItemState {
  if (isReopened) return 'reopened';
  if (isCompleted) return 'completed';
  return isInProgress ? 'inProgress' : 'start';
}
