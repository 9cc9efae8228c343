import { type RefObject, useState } from 'react';
import { PanResponder, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppModalBox } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { AppTab } from '../../ui/tabs/AppTab';
import { useLater } from '../../ui/useLater';
import type { ClassPerson } from '../classMessages';
import { ChatLatestDisplayInfo } from './ChatLatestDisplayInfo';
import { type ClassState, messagesIn, PUBLIC_ROOM } from './classState';
import { LiveModuleViewDimensions } from './LiveModuleViewDimensions';
import { PrivateChatListView } from './PrivateChatListView';
import { PrivateChatWindow } from './PrivateChatWindow';
import { PublicChatListView } from './PublicChatListView';

interface ClassChatProps {
  state: ClassState;
  isOpen: boolean;
  setOpen: (isOpen: boolean) => void;
  /** The other person in the open private chat. */
  partner: ClassPerson | null;
  setPartner: (person: ClassPerson | null) => void;
  roomIdOf: (person: ClassPerson) => string;
  onChatMessageSend: (text: string) => void;
  onPrivateMessageSend: (text: string, person: ClassPerson) => void;
}

const SWIPE = 24;
/** In milliseconds: one sheet has to close before the next one opens. */
const SHEET_DELAY = 500;

/** The strip with the newest messages, and the sheets that open from it. */
export function ClassChat(props: ClassChatProps) {
  const { state, isOpen, setOpen, partner, setPartner } = props;
  const { chat, common } = CurrentLanguage.Language;
  const insets = useSafeAreaInsets();
  const [title, setTitle] = useState('');
  const [drafts] = useState<Record<string, RefObject<string>>>({});
  const draftIn = (roomId: string) => (drafts[roomId] ??= { current: '' });
  const later = useLater();
  const [swipe] = useState(() =>
    PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dy }) => dy < -SWIPE,
      onPanResponderGrant: () => setOpen(true),
    }),
  );
  const sheet = [styles.sheet, { paddingTop: insets.top }];

  const select = (person: ClassPerson) => {
    setOpen(false);
    later(() => {
      setTitle(person.displayName);
      setPartner(person);
    }, SHEET_DELAY);
  };
  const publicChat = (
    <PublicChatListView
      chatListMessage={messagesIn(state, PUBLIC_ROOM)}
      isChatBlocked={state.isPublicChatBlocked}
      draft={draftIn(PUBLIC_ROOM)}
      onMessageSend={props.onChatMessageSend}
    />
  );
  const people = (
    <PrivateChatListView
      teacherChat={state.teacherChat}
      techSupports={state.techSupports}
      onUserSelect={select}
    />
  );
  return (
    <>
      <View {...swipe.panHandlers} style={styles.strip}>
        <Touchable
          onPress={() => setOpen(true)}
          accessibilityRole="button"
          testID="class-chat"
          style={styles.fill}
        >
          <ChatLatestDisplayInfo latestMessage={messagesIn(state, PUBLIC_ROOM)} />
        </Touchable>
      </View>
      <AppModalBox
        isOpen={isOpen}
        position="bottom"
        swipeToClose={false}
        backButtonClose
        onClosed={() => setOpen(false)}
        style={sheet}
      >
        <AppImage
          fontIcon
          directionSense
          source={ImageAssets.backSVG}
          size={24}
          tintColor={Theme.TEXTCOLOR}
          onPress={() => setOpen(false)}
          accessibilityLabel={common.backText}
          testID="class-chat-close"
          containerStyle={styles.back}
        />
        <AppTab
          isInHeader
          tabs={[
            { index: 0, text: chat.public, toRender: publicChat },
            { index: 1, text: chat.private, toRender: people },
          ]}
        />
      </AppModalBox>
      <AppModalBox
        isOpen={partner !== null}
        position="bottom"
        swipeToClose={false}
        backButtonClose
        onClosed={() => setPartner(null)}
        style={sheet}
      >
        <PrivateChatWindow
          title={title}
          chatMessages={partner ? messagesIn(state, props.roomIdOf(partner)) : []}
          draft={draftIn(partner ? props.roomIdOf(partner) : '')}
          sendMessage={(text) => partner && props.onPrivateMessageSend(text, partner)}
          close={() => setPartner(null)}
        />
      </AppModalBox>
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  strip: {
    height: LiveModuleViewDimensions.chatContainerHeight,
    borderTopWidth: 1,
    borderColor: Theme.BORDER,
    backgroundColor: Theme.WHITE,
  },
  fill: { flex: 1 },
  sheet: { height: '100%', justifyContent: 'flex-start', backgroundColor: Theme.WHITE },
  back: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
});
