import { type RefObject, useRef } from 'react';
import { FlatList, View } from 'react-native';
import { timeAgo } from '../../core/dates/timeAgo';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppKeyboardAvoidingView } from '../../ui/AppKeyboardAvoidingView';
import { AppText, TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { LoadingMask } from '../../ui/LoadingMask';
import { scrollsToTop } from '../../ui/lists/scrollsToTop';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { useNow } from '../../ui/useNow';
import { ClassChatInput } from './ClassChatInput';
import type { ChatRecord } from './classState';
import { useOpeningPause } from './useOpeningPause';

interface PublicChatListViewProps {
  /** The newest first. */
  chatListMessage: ChatRecord[];
  /** The instructor keeps the learner from writing. */
  isChatBlocked: boolean;
  draft: RefObject<string>;
  onMessageSend: (text: string) => void;
}

function PublicChatRowItem({ chatItem }: { chatItem: ChatRecord }) {
  const { displayName, message, time } = chatItem;
  const sent = useNow(() => timeAgo(time));
  return (
    <View style={styles.message}>
      <UserProfileImage name={displayName} size={40} textType={TextType.SBOLD} />
      <View style={styles.texts}>
        <View style={styles.author}>
          <AppText
            type={TextType.SBOLD}
            numberOfLines={1}
            // Android would cut off a long name without "…".
            selectable={!PlatformHelper.isAndroidApp()}
            style={styles.name}
          >
            {displayName}
          </AppText>
          <AppText type={TextType.XSNORMAL} style={styles.time}>
            {sent}
          </AppText>
        </View>
        <AppText type={TextType.NORMAL} selectable>
          {message}
        </AppText>
      </View>
    </View>
  );
}

const Separator = () => <View style={styles.separator} />;

/** The chat that everybody in the class can read. */
export function PublicChatListView(props: PublicChatListViewProps) {
  const { chatListMessage, isChatBlocked, draft, onMessageSend } = props;
  const { fetchingView, instructorBlockedYouText } = CurrentLanguage.Language.chat;
  const list = useRef<FlatList>(null);
  if (useOpeningPause()) return <LoadingMask text={fetchingView.fetchingPublicChat} />;
  return (
    <AppKeyboardAvoidingView style={styles.screen}>
      <FlatList
        ref={list}
        data={chatListMessage}
        keyExtractor={({ messageId }) => messageId}
        renderItem={({ item }) => <PublicChatRowItem chatItem={item} />}
        ItemSeparatorComponent={Separator}
        keyboardDismissMode="interactive"
        keyboardShouldPersistTaps="handled"
        scrollsToTop={scrollsToTop()}
        style={styles.screen}
        testID="class-public-chat"
      />
      <BottomBar isBare style={styles.bar}>
        <ClassChatInput
          draft={draft}
          onSend={onMessageSend}
          // Show the new message, which is at the top.
          onPressed={() => list.current?.scrollToOffset({ offset: 0 })}
          isDisabled={isChatBlocked}
        />
        {isChatBlocked && (
          <View style={styles.blocked} testID="class-chat-blocked">
            <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.blockedText}>
              {instructorBlockedYouText}
            </AppText>
          </View>
        )}
      </BottomBar>
    </AppKeyboardAvoidingView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1 },
  message: { flexDirection: 'row', gap: 10, paddingHorizontal: 16, paddingVertical: 12 },
  texts: { flex: 1, gap: 4 },
  author: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1 },
  time: { fontStyle: 'italic', color: Theme.TEXTCOLORTWO },
  separator: { height: 1, marginHorizontal: 16, backgroundColor: Theme.BORDER, opacity: 0.5 },
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    minHeight: 64,
    padding: 10,
    borderTopWidth: 1,
    borderColor: Theme.BORDER,
  },
  blocked: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    backgroundColor: Theme.CHATINPUTBG,
  },
  blockedText: { textAlign: 'center', color: Theme.TEXTCOLOR },
});
