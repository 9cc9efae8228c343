import { createContext } from 'react';
import type { Navigation } from '../../core/Navigation';
import type { BuzzComment } from '../BuzzDataHelper';

/** What all comments and replies of the open post share. */
export interface BuzzComments {
  buzzId: number;
  buzzPostViewId?: number;
  commentToEdit: BuzzComment | null;
  setReplyToComment: (comment: BuzzComment) => void;
  onLongPressCommentItem: (comment: BuzzComment, isTopLevel: boolean) => void;
  onCancel: () => void;
  onUpdate: () => void;
  onBuzzCreated: () => void;
  navigation: Navigation;
  /** The last reload of the comments failed: they may be outdated. */
  hasReloadFailed: boolean;
  /**
   * Loaded replies by the id of their comment, for rows that scroll back into view. A new map makes all rows
   * load their replies again.
   */
  heldReplies: Map<number, BuzzComment[]>;
}

export const BuzzCommentsContext = createContext<BuzzComments>(null as unknown as BuzzComments);
