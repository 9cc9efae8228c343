import { useEffect, useEffectEvent, useRef } from 'react';
import { AppHelper } from '../../core/AppHelper';
import type { ListRef } from '../../ui/lists/List';
import type { BuzzComment } from '../BuzzDataHelper';

/**
 * Scrolls to a comment that the user has just sent. Call `expectOwn` before the comments are loaded again: the
 * new one is the user's own that wasn't listed then.
 */
export function useOwnCommentInView(comments: BuzzComment[] | undefined) {
  const list = useRef<ListRef<BuzzComment>>(null);
  const listedBefore = useRef<Set<number> | null>(null);
  const show = useEffectEvent(() => {
    const before = listedBefore.current;
    listedBefore.current = null;
    if (!before || !comments) return;
    const { userId } = AppHelper.getAppUser();
    const index = comments.findIndex((one) => one.authorId === userId && !before.has(one.commentId));
    if (index >= 0) void list.current?.scrollToIndex({ index, animated: true, viewPosition: 0.5 });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs each time the comments were loaded
  useEffect(() => show(), [comments]);
  return {
    list,
    expectOwn() {
      listedBefore.current = new Set(comments?.map(({ commentId }) => commentId));
    },
  };
}
