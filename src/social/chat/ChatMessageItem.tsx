import { memo } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { DateFormatHelper } from '../../core/dates/DateFormatHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { longPressAlternatives } from '../../ui/longPressAlternatives';
import { Touchable } from '../../ui/Touchable';
import { useToday } from '../../ui/useToday';
import { AppSharePreviewView } from '../AppSharePreviewView';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { describeContent } from './chatListRules';
import { DeliveryMark } from './DeliveryMark';
import { MessageAttachment, type MessageAttachmentProps } from './MessageAttachment';
import type { MessageRow } from './messageRows';
import { useUpload } from './useAttachment';

/** Sent to the server when a content item is opened from the chat, for the count of its views. */
const VIEW_SOURCE = 'mobilechat';

export interface ChatMessageItemProps
  extends Pick<MessageAttachmentProps, 'uploadProgress' | 'isSilent' | 'onPlay' | 'onOpen' | 'onSendAgain'> {
  message: MessageRow;
  /** The message above this one. */
  previousMessage?: MessageRow;
  isTeam: boolean;
  /** The message has not reached the server yet. */
  isWaiting: boolean;
  onShowOptions: (message: MessageRow) => void;
  navigation: Navigation;
}

/** The date above a day's first message. The oldest loaded message has it only if it isn't from today. */
function DayLine({ sentOn, previous = new Date() }: { sentOn: Date; previous?: Date }) {
  useToday();
  if (sentOn.toDateString() === previous.toDateString()) return null;
  return (
    <View style={styles.day}>
      <View style={styles.divider} />
      <AppText type={TextType.XSSEMIBOLD} accessibilityRole="header" style={styles.dayText}>
        {ChatConnectionHelper.groupMessageDate(sentOn)}
      </AppText>
      <View style={styles.divider} />
    </View>
  );
}

function MessageText({ message, isOwn, isTeam, navigation }: ChatMessageItemProps & { isOwn: boolean }) {
  const { contextMeta, actionContext, contextId } = message.metaData ?? {};
  return (
    <>
      <AppText
        linkify
        type={TextType.NORMAL}
        linkifyStyles={isOwn ? styles.ownText : undefined}
        style={isOwn ? styles.ownText : isTeam ? styles.teamText : styles.text}
      >
        {message.text}
      </AppText>
      {contextMeta && (
        <AppSharePreviewView
          title={contextMeta.title}
          description={contextMeta.description}
          thumbnail={contextMeta.thumbnail}
          actionContext={actionContext}
          contextId={contextId}
          viewSource={VIEW_SOURCE}
          navigation={navigation}
          containerStyle={styles.preview}
        />
      )}
    </>
  );
}

/** One message with its time; the first one of a day has the date above it. */
export const ChatMessageItem = memo(function ChatMessageItem(props: ChatMessageItemProps) {
  const { message, previousMessage, isTeam, isWaiting, onShowOptions } = props;
  const { type, userId, sentOn, readBy, displayName, text } = message;
  const isOwn = userId === AppHelper.getAppUser().userId;
  const upload = useUpload(message);
  const isUploading = upload === 'running';
  const hasMark = isOwn && !isWaiting && !upload;
  const showOptions = () => onShowOptions(message);
  const isText = type === 'text';
  const hasSender = isTeam && !isOwn;
  const spoken = [text, message.metaData?.contextMeta?.title].filter(Boolean).join(' ');

  return (
    <View>
      <DayLine sentOn={sentOn} previous={previousMessage?.sentOn} />
      <View
        style={[styles.message, isOwn ? styles.atEnd : styles.atStart, isUploading && styles.dimmed]}
        testID={`message-${message.messageId}`}
      >
        {(hasSender || !isText) && (
          <AppText
            type={TextType.XSSEMIBOLD}
            numberOfLines={1}
            // Screen readers find the sender of a text in the bubble's label.
            aria-hidden={isText}
            style={hasSender ? styles.sender : styles.unseen}
          >
            {hasSender ? displayName : `${displayName}: ${describeContent(type)}`}
          </AppText>
        )}
        <Touchable
          noFeedback
          onPress={undefined}
          onLongPress={showOptions}
          disabled={isUploading}
          // An attachment has buttons, which phones' screen readers don't find inside an accessible parent.
          accessible={isText}
          accessibilityLabel={
            isText ? `${displayName}: ${spoken}` : CurrentLanguage.Language.common.moreOptionsText
          }
          style={[styles.bubble, isOwn ? styles.ownBubble : styles.otherBubble, !isText && styles.card]}
        >
          {isText ? (
            <MessageText {...props} isOwn={isOwn} />
          ) : (
            <MessageAttachment {...props} upload={upload} onLongPress={showOptions} />
          )}
        </Touchable>
        <View
          accessible={!isText}
          style={styles.foot}
          {...(!isText && !isUploading && longPressAlternatives(showOptions))}
        >
          <AppText type={TextType.XXSNORMAL} style={styles.time}>
            {DateFormatHelper.formatDate(sentOn, 'hh:mm a')}
          </AppText>
          {hasMark && <DeliveryMark status={message.status} isRead={readBy.length > 0} isTeam={isTeam} />}
        </View>
      </View>
    </View>
  );
});

const { Theme } = CurrentTheme;
const CORNER = 16;

const styles = AppStyleSheet.create({
  day: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 16, paddingVertical: 12 },
  divider: { flex: 1, height: 1, backgroundColor: Theme.SILVER },
  dayText: { color: Theme.TEXTCOLORTWO },
  message: { maxWidth: '82%', marginHorizontal: 12, marginVertical: 3 },
  atStart: { alignSelf: 'flex-start', alignItems: 'flex-start' },
  atEnd: { alignSelf: 'flex-end', alignItems: 'flex-end' },
  dimmed: { opacity: 0.5 },
  sender: { color: Theme.PRIMARYCOLOR, marginHorizontal: 6, marginBottom: 2 },
  /** A text that only screen readers find. */
  unseen: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', color: Theme.TRANSPARENT },
  bubble: { maxWidth: 600, paddingHorizontal: 12, paddingVertical: 8, borderRadius: CORNER },
  ownBubble: { backgroundColor: Theme.PRIMARYCOLOR, borderBottomEndRadius: 4 },
  otherBubble: { backgroundColor: Theme.WHITE, borderBottomStartRadius: 4 },
  card: { padding: 6, paddingHorizontal: 6, paddingVertical: 6, backgroundColor: Theme.WHITE },
  ownText: { color: Theme.WHITE },
  text: { color: Theme.TEXTCOLOR },
  teamText: { color: Theme.TEXTCOLORFOUR },
  preview: { width: 250, maxWidth: '100%', marginTop: 8 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 4, marginHorizontal: 6, marginTop: 2 },
  time: { color: Theme.TEXTCOLORTWO },
});
