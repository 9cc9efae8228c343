import { useWindowDimensions, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { readRecords } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { VideoView, VideoViewResizeModes } from '../../media/players/VideoView';
import { AttachmentListView, type ListedAttachment } from '../../media/viewers/AttachmentListView';
import { AppText, TextType } from '../../ui/AppText';
import { longPressAlternatives } from '../../ui/longPressAlternatives';
import { AudioView } from '../AudioView';
import type { BuzzComment } from '../BuzzDataHelper';

interface BuzzCommentBubbleProps {
  comment: BuzzComment;
  isTopLevel: boolean;
  onLongPress?: () => void;
  navigation: Navigation;
}

/** What somebody commented: text alone, or videos, sounds and files with their text below. */
export function BuzzCommentBubble({ comment, isTopLevel, onLongPress, navigation }: BuzzCommentBubbleProps) {
  const { textComment, videoComment, audioComment, commentedUserName } = comment;
  const attachments = readRecords<ListedAttachment>(comment.commentAttachments);
  const width = useWindowDimensions().width / (isTopLevel ? 1.2 : 1.5);
  const hasMedia = Boolean(videoComment || audioComment || attachments.length > 0);
  const author = commentedUserName ? (
    <AppText type={TextType.XSBOLD} style={styles.author}>
      {AppHelper.capitalizeFirstLetter(commentedUserName)}
    </AppText>
  ) : null;
  const text = textComment ? (
    <AppText linkify selectable type={TextType.XSNORMAL} style={styles.text}>
      {textComment}
    </AppText>
  ) : null;
  if (!hasMedia) {
    return (
      <View accessible style={[styles.bubble, { maxWidth: width }]} {...longPressAlternatives(onLongPress)}>
        {author}
        {text}
      </View>
    );
  }
  return (
    <View style={{ width, maxWidth: '100%' }}>
      <View accessible style={styles.above} {...longPressAlternatives(onLongPress)}>
        {author}
      </View>
      <View style={[styles.bubble, styles.media]}>
        {videoComment ? (
          <View style={styles.video}>
            <VideoView showMinimalControls url={videoComment} resizeMode={VideoViewResizeModes.COVER} />
          </View>
        ) : null}
        {audioComment ? (
          <View style={styles.audio}>
            <AudioView url={audioComment} />
          </View>
        ) : null}
        {attachments.length > 0 && (
          <AttachmentListView
            showOnlyPriority
            showDownload
            attachments={attachments}
            onLongPress={onLongPress}
            navigation={navigation}
            containerStyle={styles.attachments}
          />
        )}
        {text && <View style={styles.below}>{text}</View>}
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bubble: {
    alignSelf: 'flex-start',
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: Theme.COMMENT_BACKGROUND,
  },
  media: { alignSelf: 'stretch', paddingVertical: 0, paddingHorizontal: 0, overflow: 'hidden' },
  author: { color: Theme.TEXTCOLOR },
  text: { color: Theme.TEXTCOLORTHREE },
  above: { paddingBottom: 4, paddingHorizontal: 4 },
  below: { paddingVertical: 8, paddingHorizontal: 12 },
  video: { height: 200 },
  audio: { height: 100 },
  attachments: { width: '100%', height: 'auto', aspectRatio: 16 / 9 },
});
