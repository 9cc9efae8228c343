import { createContext } from 'react';
import type { Navigation } from '../../core/Navigation';
import type { BuzzComment } from '../BuzzDataHelper';

/** What every comment and reply of the open post works with. */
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
  /**
   * Replies by the comment that they answer, for rows that come back into view. Another map says that replies
   * may have changed.
   */
  heldReplies: Map<number, BuzzComment[]>;
}

export const BuzzCommentsContext = createContext<BuzzComments>(null as unknown as BuzzComments);
