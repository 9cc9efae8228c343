import { noteOwnWrite, withOwnWrites } from '../core/requests/ownWrites';
import type { BuzzComment } from './BuzzDataHelper';

const PLACE = 'comments';

/** Comments as the server lists them, with the texts that were changed here a moment ago. */
export const withOwnTexts = (comments: BuzzComment[]): BuzzComment[] => withOwnWrites(PLACE, comments);

/** Otherwise the next change would begin with what this one has replaced; `replaced` is what the server may have held. */
export const noteChangedComment = (commentId: number, replaced: unknown[], textComment: string) =>
  noteOwnWrite<BuzzComment[]>(PLACE, (comments) =>
    comments.map((one) =>
      one.commentId === commentId && replaced.includes(one.textComment) ? { ...one, textComment } : one,
    ),
  );
