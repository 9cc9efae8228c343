import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { parseJson } from '../../core/lib/parseJson';
import { draftReader, useDraft } from '../../ui/useDraft';
import { useIsMounted } from '../../ui/useIsMounted';
import { useLatest } from '../../ui/useLatest';
import type { BuzzComment } from '../BuzzDataHelper';
import { commentDrafts } from './write/commentDrafts';

type ReplyTarget = Pick<BuzzComment, 'commentId' | 'commentedUserName' | 'authorId'>;

/** The comment that the reader answers. It is kept together with an unfinished answer. */
export function useReplyTarget(buzzPostId: number) {
  const { text: chosen, write } = useDraft(commentDrafts.answeredOn(buzzPostId));
  const replyTarget = useMemo(() => parseJson<ReplyTarget>(chosen) ?? null, [chosen]);
  // Only read the drafts: following the text would render all comments again with each letter.
  const [readAnswer] = useState(() => draftReader(commentDrafts.onPost(buzzPostId)));
  const [readChosen] = useState(() => draftReader(commentDrafts.answeredOn(buzzPostId)));
  const latest = useLatest(chosen);
  const isMounted = useIsMounted();
  const end = useEffectEvent(() => {
    // If no answer was begun, forget whom it was for: otherwise, the next comment would become one.
    if (!readAnswer().trim()) write('');
  });
  useEffect(() => () => end(), []);
  return {
    replyTarget,
    setReplyTarget(comment: BuzzComment | null) {
      const { commentId, commentedUserName, authorId } = comment ?? {};
      write(comment ? JSON.stringify({ commentId, commentedUserName, authorId }) : '');
    },
    /** The user may have chosen another comment since this answer was sent, or come back to the post: keep that. */
    endReply() {
      if (isMounted.current && latest.current === chosen) write('');
    },
    /** An answer could not be sent, and its writer has left the post in the meantime. */
    restoreReply() {
      if (!isMounted.current && !readChosen()) write(chosen);
    },
  };
}
