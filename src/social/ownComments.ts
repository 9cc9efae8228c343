import { rememberOwnWrite, withOwnWrites } from '../core/requests/ownWrites';
import type { BuzzComment } from './BuzzDataHelper';

const PLACE = 'comments';

/** Comments as the server lists them, but with the texts that the user has just changed. */
export const withOwnTexts = (comments: BuzzComment[]): BuzzComment[] => withOwnWrites(PLACE, comments);

/** Remembers a changed text, as the server may still list an old one for some seconds: any of `replaced`. */
export const rememberChangedComment = (commentId: number, replaced: unknown[], textComment: string) =>
  rememberOwnWrite<BuzzComment[]>(PLACE, (comments) =>
    comments.map((one) =>
      one.commentId === commentId && replaced.includes(one.textComment) ? { ...one, textComment } : one,
    ),
  );
