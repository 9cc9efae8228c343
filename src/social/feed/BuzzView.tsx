import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { showSnackbar } from '../../core/notices';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';
import {
  type AttachmentOption,
  type AttachmentOptionsHandle,
  AttachmentOptionsModalView,
} from '../../media/pickers/AttachmentOptionsModalView';
import { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import { BuzzErrorTypes } from '../../models/buzz/buzzTypes';
import { replaceCurrentScreenWithHomeView } from '../../shell/navigation/NavigationHelper';
import { isOverWork } from '../../shell/navigation/openActivities';
import type { ScreenProps } from '../../shell/registry';
import { AppKeyboardAvoidingView } from '../../ui/AppKeyboardAvoidingView';
import { BottomBar } from '../../ui/BottomBar';
import { readingColumn } from '../../ui/columns';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { afterInteractions } from '../../ui/interactions';
import { DataFetchAndDisplayPattern, LoadingState } from '../../ui/lists/DataFetchAndDisplayPattern';
import { BuzzItemViewPlaceholder } from '../../ui/lists/placeholders/BuzzItemViewPlaceholder';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useBackPress } from '../../ui/useBackPress';
import { stopAskingAbout } from '../../ui/useDraft';
import { PageInView } from '../../ui/useInView';
import { useLatest } from '../../ui/useLatest';
import { useSidePadding } from '../../ui/useSidePadding';
import { type BuzzComment, BuzzDataHelper } from '../BuzzDataHelper';
import { BuzzCommentListView } from './BuzzCommentListView';
import { type BuzzComments, BuzzCommentsContext } from './BuzzCommentsContext';
import { BuzzRowItem } from './BuzzRowItem';
import { openFeedTab } from './openFeedTab';
import { errorTypeOf, getBuzzPostDetails } from './requests';
import { useOwnCommentInView } from './useOwnCommentInView';
import { useReplyTarget } from './useReplyTarget';
import { CreateBuzzComment } from './write/CreateBuzzComment';
import { commentDrafts } from './write/commentDrafts';
import { ProgressDialog } from './write/ProgressDialog';

type Details = Awaited<ReturnType<typeof getBuzzPostDetails>>;

/** Leaves the screen with a message if the post was deleted or isn't open to the user. True if so. */
function useRefusal(error: unknown, navigation: Navigation, buzzPostId: number | string = 0): boolean {
  const errorType = errorTypeOf(error);
  const notify = useEffectEvent(() => {
    const { buzz, common } = CurrentLanguage.Language;
    const isGone = errorType === BuzzErrorTypes.NOT_AVAILABLE;
    stopAskingAbout(commentDrafts.onPost(buzzPostId));
    // Feeds may still list the post.
    fireRefreshEvents('deletedPost');
    // Failures on this page have asked to try again, which is now useless.
    for (const text of [buzz.alert.commentNotSent, common.emptyView.sorryWeAreLost]) Snackbar.withdraw(text);
    AppAlert.show({
      message: fillTerms(isGone ? buzz.buzzUnavailable : buzz.restrictedBuzz),
      neutralText: common.okayText,
      onNeutral: () =>
        isGone || isOverWork() ? replaceCurrentScreenWithHomeView(navigation) : openFeedTab(navigation),
    });
  });
  const isRefused = errorType !== undefined;
  // Show the message only while this screen is in front: over another, it would seem to be about that one.
  const isFocused = useIsFocused();
  const isTold = useRef(false);
  useEffect(() => {
    if (!isRefused || !isFocused || isTold.current) return;
    isTold.current = true;
    notify();
  }, [isRefused, isFocused]);
  return isRefused;
}

interface ConversationProps extends ScreenProps<'BUZZ_VIEW'> {
  details: Details;
  /** Loads the post again, for its number of comments. */
  reload: () => void;
}

/** The post and its comments, and all that people can do with them. */
function Conversation({ details, reload, navigation, route }: ConversationProps) {
  const { post, rights } = details;
  const { buzzPostId } = post;
  const { buzz, common } = CurrentLanguage.Language;
  useEffect(() => BuzzPostItem.clearLocalNotificationForThisBuzz(post.buzzPostId), [post]);
  const comments = useLoad({
    key: ['buzzComments', buzzPostId],
    load: () => BuzzDataHelper.getBuzzComments(buzzPostId),
    isEmpty: ({ buzzComments }) => buzzComments.length === 0,
  });
  const buzzPostViewId = comments.data?.buzzPostViewId;
  const hasReloadFailed = comments.error !== null;
  const { list, expectOwn } = useOwnCommentInView(comments.data?.buzzComments);
  const { replyTarget, setReplyTarget, endReply, restoreReply } = useReplyTarget(buzzPostId);
  const [commentToEdit, setCommentToEdit] = useState<BuzzComment | null>(null);
  const [options, setOptions] = useState<AttachmentOption[]>([]);
  const [showProgressDialog, setShowProgressDialog] = useState(false);
  const [heldReplies, setHeldReplies] = useState(() => new Map<number, BuzzComment[]>());
  const sheet = useRef<AttachmentOptionsHandle>(null);
  const forget = useRef<() => void>(undefined);
  useEffect(() => () => forget.current?.(), []);

  const refreshBuzzComments = () => {
    setHeldReplies(new Map());
    reload();
    return comments.refresh();
  };

  // A push notification about a new comment may lead to this post while it is open: reload the comments.
  const opener = route.params?.buzzDetails;
  const shownFor = useRef(opener);
  const showNews = useEffectEvent(refreshBuzzComments);
  useEffect(() => {
    if (shownFor.current !== opener) void showNews();
    shownFor.current = opener;
  }, [opener]);
  // If this fails, the line to try again repeats it.
  useRefreshEvents(['refreshOutdated'], () => void refreshBuzzComments());

  const deleteComment = async ({ commentId }: BuzzComment) => {
    setShowProgressDialog(true);
    try {
      await BuzzDataHelper.deleteBuzzComment(commentId);
    } catch {
      showFailure(buzz.alert.commentDeleteFailed);
      // The server may have deleted the comment although the reply was lost: a second try would fail.
      void refreshBuzzComments();
      return;
    } finally {
      setShowProgressDialog(false);
    }
    stopAskingAbout(commentDrafts.changeOf(commentId));
    if (replyTarget?.commentId === commentId) setReplyTarget(null);
    // Remove the comment at once: while it is listed, its replies would be loaded again, which would fail.
    comments.setData(({ buzzComments, ...more }) => ({
      ...more,
      buzzComments: buzzComments.filter((one) => one.commentId !== commentId),
    }));
    showSnackbar({
      text: buzz.alert.commentDeleteMessage,
      duration: SNACKBAR_DURATION,
      backgroundColor: CurrentTheme.Theme.SUCCESS,
    });
    void refreshBuzzComments();
  };
  const onPressDelete = (comment: BuzzComment) => {
    // Wait until the sheet with the options is closed.
    forget.current = afterInteractions(() =>
      AppAlert.show({
        title: common.alert.deleteConfirmationText,
        message: buzz.alert.deleteCommentText,
        positiveText: common.noText,
        negativeText: common.yesText,
        onNegative: () => deleteComment(comment),
      }),
    );
  };

  const actions = {
    setReplyToComment: setReplyTarget,
    onLongPressCommentItem(comment: BuzzComment, isTopLevel: boolean) {
      const startEdit = () => {
        setCommentToEdit(comment);
        // Another device may have changed the text: reload it. Offline, that would only show a failure.
        if (AppHelper.getOnlineStatus()) void comments.refresh();
      };
      const edit = { name: common.edit, icon: 'editSVG', onPress: startEdit } as const;
      const remove = {
        name: common.deleteText,
        icon: 'trash',
        onPress: () => onPressDelete(comment),
      } as const;
      setOptions(isTopLevel ? [edit, remove] : [remove]);
      sheet.current?.openModal();
    },
    onCancel: () => setCommentToEdit(null),
    onUpdate() {
      setCommentToEdit(null);
      void refreshBuzzComments();
    },
    onBuzzCreated(isNewTopLevelComment = false) {
      if (isNewTopLevelComment) expectOwn();
      void refreshBuzzComments();
    },
  };
  const latest = useLatest(actions);
  // Every comment renders again when this object changes: choosing whom to answer must not change it.
  const context = useMemo<BuzzComments>(
    () => ({
      buzzId: buzzPostId,
      buzzPostViewId,
      commentToEdit,
      navigation,
      hasReloadFailed,
      heldReplies,
      setReplyToComment: (comment) => latest.current.setReplyToComment(comment),
      onLongPressCommentItem: (comment, isTop) => latest.current.onLongPressCommentItem(comment, isTop),
      onCancel: () => latest.current.onCancel(),
      onUpdate: () => latest.current.onUpdate(),
      onBuzzCreated: () => latest.current.onBuzzCreated(),
    }),
    [buzzPostId, buzzPostViewId, commentToEdit, navigation, hasReloadFailed, heldReplies],
  );

  const listed = comments.data?.buzzComments ?? [];
  // The edited comment was deleted on another device: keep it in the list, with what is being written.
  const isGone = commentToEdit && !listed.some(({ commentId }) => commentId === commentToEdit.commentId);
  const { copyUrlOnPress = () => BuzzDataHelper.getBuzzShareUrl(buzzPostId) } = route.params ?? {};
  return (
    <AppKeyboardAvoidingView style={styles.fill}>
      <BuzzCommentsContext value={context}>
        <BuzzCommentListView
          ref={list}
          buzzRowItem={() => (
            <BuzzRowItem
              showAll
              isDetailedView
              disabled
              isBuzzTooltipDisplayed
              rowData={post}
              navigation={navigation}
              copyUrlOnPress={copyUrlOnPress}
            />
          )}
          buzzComments={isGone ? [...listed, commentToEdit] : listed}
          buzzCommentLoadingState={comments.loadingState}
          retry={refreshBuzzComments}
          hasReloadFailed={hasReloadFailed}
          isReloading={comments.isRefreshing}
          isEditing={commentToEdit !== null}
        />
      </BuzzCommentsContext>
      {rights.canRespondToBuzz && (
        // Hidden rather than removed while another comment is edited, to keep what was begun here. Out of view, a
        // voice comment stops recording.
        <BottomBar
          isBare
          isLast
          isShown={!commentToEdit}
          style={[readingColumn, commentToEdit && styles.hidden]}
        >
          <PageInView value={!commentToEdit}>
            <CreateBuzzComment
              isEditMode={false}
              buzzId={buzzPostId}
              buzzPostViewId={buzzPostViewId}
              replyToCommentId={replyTarget?.commentId ?? null}
              commentedUserName={replyTarget?.commentedUserName ?? ''}
              commentedUserId={replyTarget?.authorId}
              cancelReply={endReply}
              onReplyNotSent={restoreReply}
              onBuzzCreated={actions.onBuzzCreated}
            />
          </PageInView>
        </BottomBar>
      )}
      <AttachmentOptionsModalView ref={sheet} options={options} />
      <ProgressDialog isVisible={showProgressDialog} loadingText={buzz.deletingComment} />
    </AppKeyboardAvoidingView>
  );
}

let loads = 0;
/**
 * Which load the feed has its numbers from, by the post's id. Don't read an overtaken load's `signal` instead: closing
 * the post would then cancel the newest load, and the feed would miss its numbers.
 */
const countedLoads = new Map<string, number>();

/** One post of the feed with its comments. */
export function BuzzView(props: ScreenProps<'BUZZ_VIEW'>) {
  const { navigation, route } = props;
  const { buzzDetails, isDeepLinking = false } = route.params ?? {};
  const id = String(buzzDetails?.buzzPostId);
  const load = useLoad({
    // Only the post's id: with a new key, the screen would load from scratch and lose what is being written.
    key: ['buzzPost', id],
    async load() {
      if (!buzzDetails) return null;
      const own = ++loads;
      const details = await getBuzzPostDetails(buzzDetails);
      // The feed must not go back to the numbers of an older load. But it can't wait for the newest one, which may fail.
      if (own > (countedLoads.get(id) ?? 0)) {
        countedLoads.set(id, own);
        AppEvents.fire('feed:counted', details.post);
      }
      return details;
    },
  });
  const isRefused = useRefusal(load.error, navigation, buzzDetails?.buzzPostId);
  useBackPress(() => {
    if (isDeepLinking) replaceCurrentScreenWithHomeView(navigation);
    return isDeepLinking;
  }, useIsFocused());
  return (
    <View style={[styles.fill, useSidePadding()]}>
      <DataFetchAndDisplayPattern
        loadingState={isRefused ? LoadingState.FETCHING : load.loadingState}
        retry={load.retry}
        showFetchingMessage={() => <BuzzItemViewPlaceholder />}
        showEmptyData={() => (
          <AppEmptyDataView text={fillTerms(CurrentLanguage.Language.buzz.buzzUnavailable)} />
        )}
        showData={() =>
          load.data && <Conversation {...props} details={load.data} reload={() => void load.refresh()} />
        }
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  fill: { flex: 1, backgroundColor: CurrentTheme.Theme.WHITE },
  hidden: { display: 'none' },
});
