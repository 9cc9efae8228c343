import { useCallback, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { logFailure } from '../../models/logFailure';
import { navigateToScreen, openOverOwnScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { PIIDataProtectionInfo } from '../../ui/dialogs/PIIDataProtectionInfo';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { FloatingAppButton } from '../../ui/FloatingAppButton';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { SwipeableListItem, type SwipeableRow } from '../../ui/lists/SwipeableListItem';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { ChatRowItem } from './ChatRowItem';
import type { ChatRow } from './chatListRules';
import { getConversationId } from './chatTree';
import type { ChatUser, Conversation } from './chatTypes';
import { useChats } from './useChats';

const logError = (error: unknown) => logFailure('ChatsListView', error);
const keyOf = ({ conversationId }: ChatRow) => conversationId;
const Separator = () => <View style={styles.separator} />;

/** Adds the conversation to both people's lists, and opens it in place of the list of people. */
export function startConversation(user: ChatUser, navigation: Navigation) {
  const itemId = Number.parseInt(String(user.userId), 10);
  const conversationId = getConversationId(itemId, false);
  ChatConnectionHelper.createConversation(conversationId, itemId).catch(logError);
  const { userFirstName, userLastName, userName, profilePic } = user;
  const conversation: Conversation = {
    isTeam: false,
    itemId,
    name: [userFirstName, userLastName].filter(Boolean).join(' '),
    profilePic,
    userName,
    conversationId,
  };
  navigation.goBack();
  navigateToScreen(navigation, RouteNames.CHAT_WINDOW, { conversation });
}

interface PinButtonProps {
  chat: ChatRow;
  onPress: () => void;
  /** Its width decides how far the row slides open. */
  style: StyleProp<ViewStyle>;
}

function PinButton({ chat, onPress, style }: PinButtonProps) {
  const { pinChat, unpinChat } = CurrentLanguage.Language.chat;
  return (
    <Touchable
      onPress={onPress}
      accessibilityLabel={`${chat.isPinned ? unpinChat : pinChat}: ${chat.name}`}
      testID={`chat-pin-${chat.conversationId}`}
      style={style}
    >
      <AppImage
        fontIcon
        renderOnlyIcon
        source={ImageAssets.pinSVG}
        size={20}
        tintColor={CurrentTheme.Theme.WHITE}
      />
      {chat.isPinned && <View style={styles.stroke} />}
    </Touchable>
  );
}

/** The user's conversations with people and teams. */
export function ChatsListView({ navigation }: { navigation: Navigation }) {
  const { chatList, userList, teams, ...chats } = useChats();
  const openRow = useRef<SwipeableRow | null>(null);
  const closeRow = () => {
    openRow.current?.closeRight();
    openRow.current = null;
  };

  const openChat = (conversation: ChatRow) => {
    closeRow();
    navigateToScreen(navigation, RouteNames.CHAT_WINDOW, { conversation, userList, teams });
  };
  const openUserList = () =>
    openOverOwnScreen(navigation, RouteNames.USER_SELECTION_LIST, { onUserSelection: startConversation });
  const addOrRemovePinnedConversation = ({ isPinned, conversationId }: ChatRow) => {
    const { addPinnedConversationForUser, removePinnedConversationForUser } = ChatConnectionHelper;
    const change = isPinned ? removePinnedConversationForUser : addPinnedConversationForUser;
    change(conversationId).catch(logError);
    closeRow();
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: `teams` changes together with `userList`
  const renderChatItem = useCallback(
    ({ item }: { item: ChatRow }) => (
      <SwipeableListItem
        isSwipeEnable={!item.isHighlighted}
        backgroundColor={CurrentTheme.Theme.WARNING}
        onOpen={(row) => {
          closeRow();
          openRow.current = row;
        }}
        right={
          <PinButton chat={item} onPress={() => addOrRemovePinnedConversation(item)} style={styles.pin} />
        }
        item={
          <ChatRowItem
            chat={item}
            userList={userList}
            openChat={openChat}
            onPin={() => addOrRemovePinnedConversation(item)}
          />
        }
      />
    ),
    [userList],
  );

  const { emptyView, startChat } = CurrentLanguage.Language.chat;
  const isPrivateChatOff = ApplicationSettingsHelper.disablePrivateChat;
  const getAddChatButton = () =>
    !isPrivateChatOff && (
      <FloatingAppButton
        fontIcon
        source={ImageAssets.addSVG}
        size={22}
        tintColor={CurrentTheme.Theme.WHITE}
        onPress={openUserList}
        accessibilityLabel={startChat}
        testID="chat-add"
      />
    );
  return (
    <View style={styles.screen}>
      <DataFetchAndDisplayPattern
        {...chats}
        showFetchingMessage={() => (
          <PlaceholderWidget
            widgetKey={PlaceholderWidgetKeys.NOTIFICATION}
            numberOfItems={12}
            horizontal={false}
          />
        )}
        showEmptyData={() => (
          <>
            <AppEmptyDataView
              isSVG
              icon={SvgAssets.chatEmptyVIEW}
              width={60}
              height={60}
              text={isPrivateChatOff ? emptyView.chatDisabledMessage : emptyView.noChatMessageText}
            />
            {getAddChatButton()}
          </>
        )}
        showData={() => (
          <>
            <PIIDataProtectionInfo containerStyle={styles.notice} />
            <List
              {...chats}
              items={chatList}
              keyExtractor={keyOf}
              renderItem={renderChatItem}
              onScrollBeginDrag={closeRow}
              ItemSeparatorComponent={Separator}
              contentContainerStyle={styles.content}
            />
            {getAddChatButton()}
          </>
        )}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.WHITE },
  notice: { margin: 10 },
  content: { paddingBottom: 65 },
  separator: { height: 1, backgroundColor: Theme.PALEGREY },
  pin: { width: 60, alignItems: 'center', justifyContent: 'center', backgroundColor: Theme.WARNING },
  stroke: {
    position: 'absolute',
    width: 25,
    height: 1.5,
    backgroundColor: Theme.WHITE,
    transform: [{ rotate: '45deg' }],
  },
});
