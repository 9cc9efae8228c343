import { useEffect, useMemo, useRef } from 'react';
import { FlatList, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { announce } from '../../platform/announce';
import { dismissByDrag } from '../../platform/keyboard';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { scrollsToTop } from '../../ui/lists/scrollsToTop';
import { AppImage } from '../../ui/pictures/AppImage';
import { ChatMessageItem, type ChatMessageItemProps } from './ChatMessageItem';
import { describeContent } from './chatListRules';
import { isVisible, type MessageRow } from './messageRows';
import { waitingMessages } from './sendMessages';
import { useReadingPlace } from './useReadingPlace';

interface MessageListProps
  extends Pick<
    ChatMessageItemProps,
    'isTeam' | 'navigation' | 'onOpen' | 'onPlay' | 'onSendAgain' | 'onShowOptions'
  > {
  /** Oldest first. */
  messages: MessageRow[];
  /** Progress of running uploads in percent, by `messageId`. */
  uploadProgress: Record<string, number>;
  currentAudioPlayingMessageId: string;
  /** Name of the person who types; empty while nobody does. */
  typingUser: string;
  loadOlder: () => void;
  isLoadingNextPage: boolean;
  hasNextPageFailed: boolean;
  retryNextPage: () => void;
}

/**
 * The list's only row, with all messages. The list is `inverted` to begin at the newest one: screen readers
 * would read separate rows in that order, too.
 */
const conversation = ['messages'];
const keyOf = (name: string) => name;

function Typing({ name }: { name: string }) {
  if (!name) return null;
  return (
    <View style={styles.typing} accessibilityLiveRegion="polite" testID="chat-typing">
      <AppImage renderOnlyIcon source={ImageAssets.typing} pictureStyles={styles.dots} />
      <AppText type={TextType.XSNORMAL} numberOfLines={1} style={styles.typingText}>
        {`${name} ${CurrentLanguage.Language.chat.typing}`}
      </AppText>
    </View>
  );
}

/** The messages of a conversation: the newest at the bottom, older ones load as people scroll up. */
export function MessageList(props: MessageListProps) {
  const { messages, uploadProgress, currentAudioPlayingMessageId, isTeam, navigation } = props;
  const { onOpen, onPlay, onSendAgain, onShowOptions } = props;
  const waiting = waitingMessages.use();
  const visible = useMemo(() => messages.filter(isVisible), [messages]);

  const newest = visible.at(-1);
  // Others may write at the same moment as the user: then both messages come at once.
  const { userId: ownId } = AppHelper.getAppUser();
  const ownKey = visible.findLast(({ userId }) => userId === ownId)?.messageKey;
  const newestHeard = visible.findLast(({ userId }) => userId !== ownId);
  const heard = useRef(newest?.messageKey ?? '');
  useEffect(() => {
    if (!newestHeard || newestHeard.messageKey <= heard.current) return;
    const { messageKey, displayName, type, text } = newestHeard;
    heard.current = messageKey;
    announce(`${displayName}: ${describeContent(type, text)}`);
  }, [newestHeard]);
  const place = useReadingPlace(
    newestHeard && `${newestHeard.messageKey} ${props.typingUser}`,
    newest && { messageKey: newest.messageKey, ownKey },
  );

  const showMessages = () => (
    <View>
      {props.isLoadingNextPage && <LoadingMask size={IndicatorSize.SMALL} style={styles.loading} />}
      {props.hasNextPageFailed && (
        <View style={styles.loading}>
          <AppButton
            buttonNeutral
            title={CurrentLanguage.Language.common.tryAgainText}
            onPress={props.retryNextPage}
          />
        </View>
      )}
      {visible.map((message, index) => (
        <ChatMessageItem
          key={message.messageKey}
          message={message}
          previousMessage={visible[index - 1]}
          isTeam={isTeam}
          isWaiting={waiting.includes(message.messageId)}
          uploadProgress={uploadProgress[message.messageId] ?? -1}
          isSilent={currentAudioPlayingMessageId !== message.messageId}
          onPlay={onPlay}
          onOpen={onOpen}
          onSendAgain={onSendAgain}
          onShowOptions={onShowOptions}
          navigation={navigation}
        />
      ))}
      <Typing name={props.typingUser} />
    </View>
  );
  return (
    <FlatList
      {...place}
      inverted
      data={conversation}
      renderItem={showMessages}
      keyExtractor={keyOf}
      onEndReached={props.loadOlder}
      onEndReachedThreshold={1}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode={dismissByDrag}
      scrollsToTop={scrollsToTop()}
      contentContainerStyle={styles.content}
      style={styles.list}
      testID="chat-messages"
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  list: { flex: 1 },
  content: { marginVertical: 10 },
  loading: { flex: 0, padding: 12, alignItems: 'center', backgroundColor: Theme.TRANSPARENT },
  typing: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 16, paddingVertical: 6 },
  dots: { width: 28, height: 16, resizeMode: 'contain' },
  typingText: { flexShrink: 1, color: Theme.TEXTCOLORTWO },
});
