import { type ReactNode, useContext, useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import { isUnavailable } from '../../core/requests/isUnavailable';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { useLoad } from '../../ui/lists/useLoad';
import { type BuzzComment, BuzzDataHelper } from '../BuzzDataHelper';
import { BuzzCommentsContext } from './BuzzCommentsContext';
import { RetryLine } from './RetryLine';

interface BuzzRepliesToCommentViewProps {
  commentId: number;
  replyCount: number;
  /** True if the comment answers the post itself: its replies are indented. */
  fromBuzzPost?: boolean;
  renderReply: (reply: BuzzComment) => ReactNode;
}

const MAX_PLACEHOLDERS = 8;

/** None if the comment was deleted: the list, which loads at the same time, will no longer have it. */
const loadReplies = (commentId: number) =>
  BuzzDataHelper.getCommentReplies(commentId).catch((failure): BuzzComment[] => {
    if (isUnavailable(failure)) return [];
    throw failure;
  });

/** The replies to one comment, loaded when the comment comes into view. */
export function BuzzRepliesToCommentView(props: BuzzRepliesToCommentViewProps) {
  const { commentId, replyCount, fromBuzzPost = false, renderReply } = props;
  const { heldReplies, hasReloadFailed } = useContext(BuzzCommentsContext);
  const load = useLoad({
    key: ['buzzReplies', commentId],
    async load() {
      const replies = heldReplies.get(commentId) ?? (await loadReplies(commentId));
      heldReplies.set(commentId, replies);
      return replies;
    },
  });

  const shown = useRef(heldReplies);
  const reload = useEffectEvent(() => void load.refresh());
  useEffect(() => {
    if (shown.current === heldReplies) return;
    shown.current = heldReplies;
    reload();
  }, [heldReplies]);

  // After a failed reload, the user's own reply may be missing. The line above all comments loads replies, too.
  const canRetry = load.error !== null && !load.isRefreshing && !hasReloadFailed;
  const retryLine = canRetry ? <RetryLine retry={load.retry} /> : null;
  return (
    <View style={fromBuzzPost && styles.indented}>
      <DataFetchAndDisplayPattern
        loadingState={load.loadingState}
        showFetchingMessage={() => (
          <PlaceholderWidget
            widgetKey={PlaceholderWidgetKeys.BUZZ_COMMENT}
            horizontal={false}
            numberOfItems={Math.min(replyCount, MAX_PLACEHOLDERS)}
            backgroundColor={CurrentTheme.Theme.WHITE}
          />
        )}
        showEmptyData={() => retryLine}
        showOfflineNotAvailableMessage={() => <RetryLine retry={load.retry} />}
        showData={() => (
          <View>
            {load.data?.map(renderReply)}
            {retryLine}
          </View>
        )}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  indented: { marginTop: 8, paddingStart: 43 },
});
