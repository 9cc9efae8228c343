import { useContext } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readNumber } from '../../core/lib/readValues';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { timeFromNow } from '../../models/timeFromNow';
import { AppText, TextType } from '../../ui/AppText';
import { inertWhen } from '../../ui/inertWhen';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { Touchable } from '../../ui/Touchable';
import { useNow } from '../../ui/useNow';
import type { BuzzComment } from '../BuzzDataHelper';
import { BuzzCommentBubble } from './BuzzCommentBubble';
import { BuzzCommentsContext } from './BuzzCommentsContext';
import { BuzzRepliesToCommentView } from './BuzzRepliesToCommentView';
import { openAuthor } from './openAuthor';
import { CreateBuzzComment } from './write/CreateBuzzComment';

interface BuzzCommentRowItemProps {
  commentData: BuzzComment;
  /** True for a comment on the post itself, false for a reply to a comment. */
  fromBuzzPost?: boolean;
}

const REACH = { top: 10, bottom: 10, left: 10, right: 10 };

function Comment({ commentData, fromBuzzPost = false }: BuzzCommentRowItemProps) {
  const { commentToEdit, setReplyToComment, onLongPressCommentItem, navigation } =
    useContext(BuzzCommentsContext);
  const { commentId, authorId, commentedUserImage, updatedOn } = commentData;
  const time = useNow(() => timeFromNow(updatedOn));
  const commentedUserName = commentData.commentedUserName ?? '';
  const isDimmed = commentToEdit !== null;
  const isOwn = authorId === AppHelper.getAppUser().userId;
  const showOptions =
    isOwn && !isDimmed ? () => onLongPressCommentItem(commentData, fromBuzzPost) : undefined;
  const showProfile = openAuthor(navigation, {
    userId: authorId,
    userFullName: commentedUserName,
    userImage: commentedUserImage ?? '',
  });
  const { common } = CurrentLanguage.Language;
  const content = (
    <>
      <Touchable
        noFeedback
        onPress={showProfile}
        disabled={!showProfile}
        accessibilityLabel={commentedUserName}
      >
        <UserProfileImage
          invert
          size={35}
          textType={TextType.SBOLD}
          name={commentedUserName}
          profileImage={commentedUserImage}
        />
      </Touchable>
      <View style={styles.content}>
        <BuzzCommentBubble
          comment={commentData}
          isTopLevel={fromBuzzPost}
          onLongPress={showOptions}
          navigation={navigation}
        />
        <View style={styles.actions}>
          <AppText type={TextType.XSMEDIUM} style={styles.time}>
            {time}
          </AppText>
          <Touchable onPress={() => setReplyToComment(commentData)} hitSlop={REACH} testID="buzz-reply">
            <AppText type={TextType.XSMEDIUM} style={styles.reply}>
              {common.replyText}
            </AppText>
          </Touchable>
        </View>
      </View>
    </>
  );
  return (
    <View {...inertWhen(isDimmed)} testID={`buzz-comment-${commentId}`}>
      {showOptions ? (
        <Touchable
          onPress={undefined}
          onLongPress={showOptions}
          // Phones' screen readers don't find the buttons inside an accessible parent.
          accessible={false}
          accessibilityLabel={common.moreOptionsText}
          style={styles.row}
        >
          {content}
        </Touchable>
      ) : (
        <View style={styles.row}>{content}</View>
      )}
    </View>
  );
}

/** A comment or a reply, and the replies to it. Its author edits it right here. */
export function BuzzCommentRowItem({ commentData, fromBuzzPost = false }: BuzzCommentRowItemProps) {
  const { buzzId, buzzPostViewId, commentToEdit, onCancel, onUpdate, onBuzzCreated } =
    useContext(BuzzCommentsContext);
  const { commentId } = commentData;
  const replyCount = readNumber(commentData.replyCount, 0);
  const isEdited = commentToEdit?.commentId === commentId;
  // One overlay covers a comment with its replies: if each had its own, the gaps between them would stay bright.
  const overlay = commentToEdit && <View style={styles.overlay} />;
  return (
    <View>
      {isEdited ? (
        <CreateBuzzComment
          isEditMode
          buzzId={buzzId}
          buzzPostViewId={buzzPostViewId}
          replyToCommentId={commentId}
          commentToEdit={commentToEdit}
          newestText={commentData.textComment}
          fromBuzzPost={fromBuzzPost}
          onBuzzCreated={onBuzzCreated}
          onCancel={onCancel}
          onUpdate={onUpdate}
        />
      ) : (
        <Comment commentData={commentData} fromBuzzPost={fromBuzzPost} />
      )}
      {replyCount > 0 && (
        <View>
          <BuzzRepliesToCommentView
            commentId={commentId}
            replyCount={replyCount}
            fromBuzzPost={fromBuzzPost}
            renderReply={(reply) => <BuzzCommentRowItem key={reply.commentId} commentData={reply} />}
          />
          {isEdited && overlay}
        </View>
      )}
      {fromBuzzPost && !isEdited && overlay}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', gap: 8, paddingVertical: 6, paddingHorizontal: 12 },
  content: { flex: 1, gap: 4 },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: 4 },
  time: { color: Theme.NEUTRALCOLOR },
  reply: { color: Theme.PRIMARYCOLOR },
  overlay: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    minHeight: 60,
    backgroundColor: Theme.OVERLAY_BACKGROUND_COLOR,
  },
});
