import type { ItemStatus } from '../journeyRules';

/** What the lower row of a card offers. */
export type ItemState = 'start' | 'inProgress' | 'completed' | 'reopened';

/** Items that tell nothing of their progress can be started. */
export function itemState({ isCompleted, isInProgress, isReopened }: ItemStatus): ItemState {
  if (isReopened) return 'reopened';
  if (isCompleted) return 'completed';
  return isInProgress ? 'inProgress' : 'start';
}
