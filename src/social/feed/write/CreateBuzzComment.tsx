import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { type TextInput, View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { useAppEvent } from '../../../core/events/useAppEvent';
import { SimpleFileHelper } from '../../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { isComputer } from '../../../platform/isComputer';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox } from '../../../ui/dialogs/AppModalBox';
import { BoxButton, boxButtonRow } from '../../../ui/dialogs/BoxButton';
import { AppImage } from '../../../ui/pictures/AppImage';
import { UserProfileImage } from '../../../ui/pictures/UserProfileImage';
import { useCorrectedSend } from '../../../ui/useCorrectedSend';
import { AudioRecordView } from '../../AudioRecordView';
import type { BuzzComment } from '../../BuzzDataHelper';
import { askToRemove } from './askToRemove';
import { getAllAttachments, getAudioFileObject } from './attachedFiles';
import { ProgressDialog } from './ProgressDialog';
import { useAttachmentSources } from './useAttachmentSources';
import { useComment } from './useComment';
import { WritingField } from './WritingField';

export interface CreateBuzzCommentProps {
  /** False for a new comment or a reply; true to edit `commentToEdit`. */
  isEditMode: boolean;
  /** The post's `buzzPostId`. */
  buzzId: number;
  /** The server sends it with the post's comments. */
  buzzPostViewId?: number;
  /** The comment replied to, or in edit mode the edited one; null for a comment on the post itself. */
  replyToCommentId?: number | null;
  /** Whom the reply is to; empty without one. */
  commentedUserName?: string;
  commentedUserId?: number;
  commentToEdit?: BuzzComment;
  /** The newest text that the server has for `commentToEdit`. */
  newestText?: string;
  /** The edited comment answers the post itself, so it isn't indented. */
  fromBuzzPost?: boolean;
  /** Goes back from a reply to a comment on the post. */
  cancelReply?: () => void;
  /** The text is back in its draft, and the same comment can still be answered. */
  onReplyNotSent?: () => void;
  onBuzzCreated?: (isNewTopLevelComment: boolean) => void;
  /** An edit was saved, or a comment with files was sent. */
  onUpdate?: () => void;
  /** The user has left an edit without saving. */
  onCancel?: () => void;
}

type Comment = ReturnType<typeof useComment>;

/** A recording that could not be sent. It is sent as soon as it ends, so it shows only after a failure. */
function WaitingClip({ comment }: { comment: Comment }) {
  const [clip] = comment.files.audioAttachments;
  if (!clip || comment.isCreatingBuzzComment) return null;
  const { alert, audioText, deleteText } = CurrentLanguage.Language.common;
  const { GREY5, PRIMARYCOLOR } = CurrentTheme.Theme;
  return (
    <View style={styles.clip} testID="comment-clip">
      <AppImage fontIcon renderOnlyIcon source={ImageAssets.micSVG} size={16} tintColor={PRIMARYCOLOR} />
      <AppText type={TextType.SNORMAL}>{audioText}</AppText>
      <AppImage
        fontIcon
        source={ImageAssets.crossSVG}
        size={14}
        tintColor={GREY5}
        accessibilityLabel={`${deleteText} ${audioText}`}
        onPress={() =>
          askToRemove(alert.deleteConfirmationText, () => comment.removeFile('audioAttachments', clip))
        }
        testID="comment-clip-remove"
      />
    </View>
  );
}

function ReplyBanner({ commentedUserName = '', commentedUserId, cancelReply }: CreateBuzzCommentProps) {
  const { common } = CurrentLanguage.Language;
  const isOwn = commentedUserId === AppHelper.getAppUser().userId;
  return (
    <View style={styles.banner}>
      <AppImage
        fontIcon
        source={ImageAssets.crossSVG}
        size={20}
        tintColor={CurrentTheme.Theme.GREY5}
        accessibilityLabel={common.cancelText}
        onPress={cancelReply}
        testID="comment-cancel-reply"
      />
      <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.bannerText}>
        {common.replyingTo}{' '}
        <AppText type={TextType.SBOLD}>
          {isOwn ? common.yourself : SimpleFileHelper.capitalizeFirstLetter(commentedUserName)}
        </AppText>
      </AppText>
    </View>
  );
}

/** Where learners write a comment, answer one or change their own. */
export function CreateBuzzComment(props: CreateBuzzCommentProps) {
  const { isEditMode, commentedUserName, replyToCommentId } = props;
  const comment = useComment(props);
  const { myComment, files, isCreatingBuzzComment: isBusy } = comment;
  const [isRecording, setRecording] = useState(false);
  const record = () => setRecording(true);
  // Close the recorder: it would cover the screen that a push notification opens.
  useAppEvent('screen:makeRoom', () => isEditMode && setRecording(false));
  const sources = useAttachmentSources({ ...comment, onRecord: isEditMode ? record : undefined });
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  const send = useCorrectedSend(input, () => comment.send());
  useEffect(() => {
    if (replyToCommentId) input.current?.focus();
  }, [replyToCommentId]);

  const stopRecording = (path: string, isWanted: boolean) => {
    setRecording(false);
    if (!isWanted || !path) return;
    for (const earlier of files.audioAttachments) comment.removeFile('audioAttachments', earlier);
    const all = { ...files, audioAttachments: [getAudioFileObject(path)] };
    comment.setFiles(all);
    comment.send(all);
  };
  const recorder = isRecording && <AudioRecordView isRecording stopRecording={stopRecording} />;

  const { buzz, common } = CurrentLanguage.Language;
  const { BLACK, GREY5, NEUTRALCOLOR, PRIMARYCOLOR } = CurrentTheme.Theme;
  const count = getAllAttachments(files).length;
  const field = (
    <WritingField
      ref={input}
      autoFocus
      value={myComment}
      onChangeText={comment.setMyComment}
      editable={!isBusy}
      placeholder={commentedUserName ? buzz.writeYourReply : buzz.writeYourResponse}
      style={styles.input}
      testID="comment-text"
    />
  );

  if (isEditMode) {
    const user = AppHelper.getAppUser();
    const isFilled = myComment !== '' || count > 0;
    return (
      <View style={[styles.edit, !props.fromBuzzPost && styles.editedReply]}>
        <View style={styles.row}>
          <UserProfileImage
            name={user.getFullName()}
            profileImage={user.getThumbnailUrl()}
            size={32}
            textType={TextType.SBOLD}
          />
          <View style={styles.field}>{field}</View>
        </View>
        <WaitingClip comment={comment} />
        <View style={boxButtonRow}>
          <BoxButton look="grey" title={common.cancelText} onPress={comment.cancel} testID="comment-cancel" />
          <BoxButton
            look={count > 0 ? 'outlined' : 'grey'}
            title={count > 0 ? `${buzz.attachmentsText} (${count})` : buzz.attachmentsText}
            onPress={sources.openSources}
            testID="comment-attach"
          />
          <BoxButton
            title={common.update}
            disabled={!isFilled || isBusy}
            onPress={send}
            testID="comment-update"
          />
        </View>
        {sources.view}
        <AppModalBox
          isOpen={isRecording}
          position="bottom"
          swipeToClose={false}
          backdropPressToClose={false}
          backdropColor={BLACK}
          backdropOpacity={0.2}
          style={styles.recorder}
        >
          {recorder}
        </AppModalBox>
        <ProgressDialog isVisible={isBusy} loadingText={buzz.updatingComment} />
      </View>
    );
  }

  if (recorder) return <View style={styles.bar}>{recorder}</View>;
  const canDisableCommentButton = isBusy || (myComment.trim() === '' && count === 0);
  return (
    <View style={styles.bar}>
      {commentedUserName ? <ReplyBanner {...props} /> : null}
      <WaitingClip comment={comment} />
      <View style={styles.row}>
        {!commentedUserName && (
          <View>
            <AppImage
              fontIcon
              source={ImageAssets.addSVG}
              size={24}
              tintColor={NEUTRALCOLOR}
              disabled={isBusy}
              accessibilityLabel={count > 0 ? `${buzz.attachmentsText} (${count})` : buzz.attachmentsText}
              onPress={sources.openSources}
              containerStyle={styles.icon}
              testID="comment-attach"
            />
            {count > 0 && (
              <View style={styles.marker}>
                <AppText type={TextType.XSBOLD} style={styles.markerText}>
                  {String(count)}
                </AppText>
              </View>
            )}
          </View>
        )}
        <View style={styles.field}>
          {field}
          <AppImage
            fontIcon
            directionSense
            source={ImageAssets.sendSVG}
            size={20}
            tintColor={canDisableCommentButton ? GREY5 : PRIMARYCOLOR}
            showSpinner={isBusy}
            disabled={canDisableCommentButton}
            accessibilityLabel={common.send}
            onPress={() => {
              send();
              // The pressed button gets disabled and loses the focus.
              if (isComputer()) input.current?.focus();
            }}
            containerStyle={styles.icon}
            testID="comment-send"
          />
        </View>
        {!commentedUserName && (
          <AppImage
            fontIcon
            source={ImageAssets.micSVG}
            size={24}
            tintColor={NEUTRALCOLOR}
            disabled={isBusy}
            accessibilityLabel={common.audioText}
            onPress={record}
            containerStyle={styles.icon}
            testID="comment-record"
          />
        )}
      </View>
      {sources.view}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: {
    gap: 6,
    paddingVertical: 8,
    paddingHorizontal: 8,
    borderTopWidth: 1,
    borderColor: Theme.BORDER2,
    backgroundColor: Theme.WHITE,
  },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 4 },
  icon: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  marker: {
    position: 'absolute',
    top: 0,
    end: 0,
    minWidth: 18,
    height: 18,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  markerText: { color: Theme.WHITE },
  field: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'flex-end',
    paddingStart: 14,
    borderWidth: 1,
    borderRadius: 20,
    borderColor: Theme.BORDER,
  },
  input: { flex: 1, minHeight: 20, maxHeight: 120, marginVertical: 9 },
  banner: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 8 },
  bannerText: { flex: 1, color: Theme.TEXTCOLOR },
  clip: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 8,
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: Theme.LIGHTGREY,
  },
  edit: { gap: 12, paddingVertical: 12, paddingHorizontal: 16, backgroundColor: Theme.WHITE },
  editedReply: { paddingStart: 48 },
  recorder: { maxWidth: 500, minHeight: 80, paddingHorizontal: 12 },
});
