import { memo, type RefObject, useRef, useState } from 'react';
import { FlatList, View } from 'react-native';
import { timeAgo } from '../../core/dates/timeAgo';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { deviceInfo } from '../../platform/device';
import { AppKeyboardAvoidingView } from '../../ui/AppKeyboardAvoidingView';
import { AppText, TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { LoadingMask } from '../../ui/LoadingMask';
import { ScrollView } from '../../ui/lists/ScrollView';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { useNow } from '../../ui/useNow';
import { ClassChatInput } from './ClassChatInput';
import type { ChatRecord } from './classState';
import { ReadingPlace } from './ReadingPlace';
import { useOpeningPause } from './useOpeningPause';

interface PublicChatListViewProps {
  /** The newest first. */
  chatListMessage: ChatRecord[];
  /** The instructor keeps the learner from writing. */
  isChatBlocked: boolean;
  draft: RefObject<string>;
  onMessageSend: (text: string) => void;
}

/** Memoised: new messages may come every moment, and each one re-renders the list. */
const PublicChatRowItem = memo(function PublicChatRowItem({ chatItem }: { chatItem: ChatRecord }) {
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
});

/** How far people may have scrolled and still be shown the new messages. */
const TOP = 40;

/** The least height of a message */
const ROW = 64;
/** Older messages are counted in such steps: otherwise, each scroll event would re-render the list. */
const STEP = 50;

const Separator = () => <View style={styles.separator} />;

/** The chat that everybody in the class can read. */
export function PublicChatListView(props: PublicChatListViewProps) {
  const { chatListMessage, isChatBlocked, draft, onMessageSend } = props;
  const { fetchingView, instructorBlockedYouText } = CurrentLanguage.Language.chat;
  const list = useRef<FlatList>(null);
  const [isAtTop, setAtTop] = useState(true);
  /** At least this many messages are older than those in view. */
  const [olderCount, setOlderCount] = useState(0);
  if (useOpeningPause()) return <LoadingMask text={fetchingView.fetchingPublicChat} />;
  return (
    <AppKeyboardAvoidingView style={styles.screen}>
      <FlatList
        ref={list}
        data={chatListMessage}
        keyExtractor={({ messageId }) => messageId}
        renderItem={({ item }) => <PublicChatRowItem chatItem={item} />}
        ItemSeparatorComponent={Separator}
        // When new messages come, phones keep the first visible view in place. At the top, that is this empty
        // one, so the new messages show. With `autoscrollToTopThreshold`, Android's list stays behind if
        // several come at once.
        // Seen with react-native 0.88.
        ListHeaderComponent={View}
        ListHeaderComponentStyle={styles.top}
        renderScrollComponent={(props) => (
          <ScrollView {...props} maintainVisibleContentPosition={{ minIndexForVisible: 0 }} />
        )}
        // Once people have scrolled down, the list needs `maintainVisibleContentPosition`, too: otherwise,
        // many new messages at once would unmount the rows in view.
        onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
          setAtTop(contentOffset.y < TOP);
          if (!deviceInfo.isBrowser) return;
          const seen = (contentOffset.y + layoutMeasurement.height) / ROW;
          setOlderCount(Math.max(0, Math.floor((chatListMessage.length - seen) / STEP) * STEP));
        }}
        maintainVisibleContentPosition={isAtTop ? undefined : { minIndexForVisible: 0 }}
        // The heights of unmounted rows are guesses. Each correction scrolls the list, and it guesses again,
        // forever.
        // Seen with react-native 0.88.
        disableVirtualization
        // Browsers keep people's place as long as the rows in view stay mounted. Each new message moves these
        // rows further down the list, so more rows have to be mounted, but not all: a long class has
        // thousands.
        // Seen with react-native-web 0.21.
        initialNumToRender={
          deviceInfo.isBrowser && !isAtTop ? chatListMessage.length - olderCount + STEP : undefined
        }
        // Otherwise, near the end of the mounted rows, the list would also add more by itself, ten at a time,
        // and re-render all of them each time.
        onEndReachedThreshold={deviceInfo.isBrowser && !isAtTop ? 0 : undefined}
        keyboardDismissMode="interactive"
        keyboardShouldPersistTaps="handled"
        style={styles.screen}
        testID="class-public-chat"
      />
      {deviceInfo.isBrowser && !isAtTop && <ReadingPlace list={list} />}
      <BottomBar isBare style={styles.bar}>
        <ClassChatInput
          draft={draft}
          onSend={onMessageSend}
          // Show the new message, which is at the top. On Android, it would stop an animated scroll.
          onPressed={() => list.current?.scrollToOffset({ offset: 0, animated: false })}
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
  top: { position: 'absolute', start: 0, end: 0, height: TOP },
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
