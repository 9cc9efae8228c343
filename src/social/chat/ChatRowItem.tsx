import { View } from 'react-native';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { NotificationDots } from '../../ui/NotificationDots';
import { AppImage } from '../../ui/pictures/AppImage';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { Touchable } from '../../ui/Touchable';
import { useNow } from '../../ui/useNow';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { type ChatRow, getLastMessage, isOwnMessage, isReadByMe } from './chatListRules';
import type { ChatUser } from './chatTypes';
import { DeliveryMark } from './DeliveryMark';
import { isUnsent } from './messageRows';
import { waitingMessages } from './sendMessages';

interface ChatRowItemProps {
  chat: ChatRow;
  /** Who may have written the last message of a team. */
  userList: ChatUser[];
  openChat: (chat: ChatRow) => void;
  /** Pins or unpins the conversation. For phones' screen readers, whose users can't swipe the row. */
  onPin: () => void;
}

function LastMessage({ chat, userList }: Pick<ChatRowItemProps, 'chat' | 'userList'>) {
  const { lastMessage, isTeam, isPinned, enrolledTeamMemberCount } = chat;
  const waiting = waitingMessages.use();
  if (!lastMessage) return null;
  const isRead = isReadByMe(lastMessage);
  const isSent = !isUnsent(lastMessage) && !waiting.includes(lastMessage.messageId);
  const { TEXTCOLORTWO, TEXTCOLORFIVE } = CurrentTheme.Theme;
  return (
    <View style={styles.line}>
      {isOwnMessage(lastMessage) && isSent && (
        <DeliveryMark
          isDark
          status={lastMessage.status}
          isRead={Object.keys(lastMessage.readBy ?? {}).length > 0}
          isTeam={isTeam}
        />
      )}
      <AppText
        type={isRead ? TextType.SNORMAL : TextType.SSEMIBOLD}
        numberOfLines={1}
        style={[styles.preview, { color: isRead ? TEXTCOLORTWO : TEXTCOLORFIVE }]}
      >
        {getLastMessage(lastMessage, isTeam, userList)}
      </AppText>
      {isTeam && (
        <View style={styles.members}>
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.teamsFilled}
            size={10}
            tintColor={TEXTCOLORTWO}
          />
          <AppText type={TextType.XXSNORMAL} style={styles.faint}>
            {enrolledTeamMemberCount}
          </AppText>
        </View>
      )}
      {isPinned && (
        <AppImage fontIcon renderOnlyIcon source={ImageAssets.pinSVG} size={12} tintColor={TEXTCOLORTWO} />
      )}
      {!isRead && (
        <View accessible accessibilityLabel={CurrentLanguage.Language.chat.unread}>
          <NotificationDots containerStyle={styles.dot} />
        </View>
      )}
    </View>
  );
}

/** One conversation in the list. */
export function ChatRowItem({ chat, userList, openChat, onPin }: ChatRowItemProps) {
  const { pinChat, unpinChat } = CurrentLanguage.Language.chat;
  const { name, profilePic, isTeam, isHighlighted, lastMessage, conversationId } = chat;
  const time = useNow(() => (lastMessage ? ChatConnectionHelper.lastMessageTime(lastMessage.sentOn) : ''));
  return (
    <Touchable
      highlight
      onPress={() => openChat(chat)}
      accessibilityActions={[{ name: 'pin', label: chat.isPinned ? unpinChat : pinChat }]}
      onAccessibilityAction={onPin}
      testID={`chat-${conversationId}`}
      style={[styles.row, isHighlighted && styles.highlighted]}
    >
      <UserProfileImage
        name={name}
        profileImage={isTeam ? profilePic : SimpleFileHelper.getThumbnailUrl(profilePic)}
        size={40}
        textType={TextType.BOLD}
      />
      <View style={styles.texts}>
        <View style={styles.line}>
          <AppText type={TextType.SEMIBOLD} numberOfLines={1} style={styles.name}>
            {name}
          </AppText>
          {lastMessage && (
            <AppText type={TextType.XSNORMAL} style={styles.faint}>
              {time}
            </AppText>
          )}
        </View>
        <LastMessage chat={chat} userList={userList} />
      </View>
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: {
    minHeight: 68,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
    backgroundColor: Theme.WHITE,
  },
  highlighted: { backgroundColor: Theme.GREY6 },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flex: 1, color: Theme.TEXTCOLOR },
  preview: { flex: 1 },
  members: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  faint: { color: Theme.TEXTCOLORTWO },
  dot: { position: 'relative', minWidth: 10, width: 10, height: 10, borderRadius: 5 },
});
