import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { logFailure } from '../../models/logFailure';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppKeyboardAvoidingView } from '../../ui/AppKeyboardAvoidingView';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { noticeIfSlow } from '../../ui/dialogs/noticeIfSlow';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useBackPress } from '../../ui/useBackPress';
import { useLatest } from '../../ui/useLatest';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { ChatFoot } from './ChatFoot';
import { ChatMessageItemOptions } from './ChatMessageItemOptions';
import { CreateMessageView } from './CreateMessageView';
import { openRecipientPicker, sendToAll } from './forwarding';
import { MessageList } from './MessageList';
import { messageOptions } from './messageOptions';
import type { MessageRow } from './messageRows';
import { fetchChatCollection } from './requests';
import { sendAttachmentAgain } from './sendAttachment';
import { useConversation } from './useConversation';
import { useMessages } from './useMessages';
import { useOtherPerson } from './useOtherPerson';
import { useReadNotifications } from './useReadNotifications';

/** One conversation with a person or a team. */
export function ChatWindow(props: ScreenProps<'CHAT_WINDOW'>) {
  const { navigation } = props;
  const people = useConversation(props);
  const { conversation, userList, teams } = people;
  const { itemId, isTeam, name } = conversation;
  const conversationId = ChatConnectionHelper.getConversationId(itemId, isTeam);
  const arePeopleKnown = people.loadingState === LoadingState.FETCHED_AND_AVAILABLE;

  const chat = useMessages({ conversationId, userList, isReady: arePeopleKnown });
  const loadingState = arePeopleKnown ? chat.loadingState : people.loadingState;
  useReadNotifications(conversation, loadingState === LoadingState.FETCHED_AND_AVAILABLE);
  const { isTyping } = useOtherPerson(people.given, conversationId, (status) =>
    navigation.setParams({ status }),
  );
  const [uploadProgress, setUploadProgress] = useState<Record<string, number>>({});
  const showProgress = useCallback(
    ({ progress, messageId }: { progress: number; messageId: string }) =>
      setUploadProgress((held) => ({ ...held, [messageId]: progress })),
    [],
  );
  const [currentAudioPlayingMessageId, setPlaying] = useState('');
  const [chosen, setChosen] = useState<MessageRow | null>(null);
  const options = useRef<ModalBoxHandle>(null);

  useBackPress(() => {
    navigation.goBack();
    return true;
  });
  const leaveTeam = useEffectEvent(() => {
    if (navigation.isFocused()) showFailure(fillTerms(CurrentLanguage.Language.chat.alert.noMember));
    closeOwnScreen(navigation);
  });
  useAppEvent('chat:teamLeft', (teamId) => {
    if (isTeam && teamId === itemId) leaveTeam();
  });
  useEffect(() => {
    if (!isTeam || !arePeopleKnown) return;
    let isOver = false;
    const join = async () => {
      await ChatConnectionHelper.connected();
      if (await ChatConnectionHelper.isInTeam(conversation.itemId)) {
        await ChatConnectionHelper.updateTeamConverstation(conversation);
      } else if (!isOver) leaveTeam();
    };
    join().catch((error) => logFailure('ChatWindow', error));
    return () => {
      isOver = true;
    };
  }, [isTeam, conversation, arePeopleKnown]);

  const showOptions = useCallback((message: MessageRow) => {
    setChosen(message);
    options.current?.open();
  }, []);
  const openAttachment = useCallback(
    (message: MessageRow, imageUrl: string) =>
      navigateToScreen(navigation, RouteNames.CHAT_ATTACHMENT_VIEW, {
        messageItem: { ...message, imageUrl },
        userDetails: { name: message.displayName, userId: message.userId },
      }),
    [navigation],
  );
  const newestChosen = useLatest(chosen);
  const forwardMessage = async (message: MessageRow) => {
    const { common, share } = CurrentLanguage.Language;
    const { text, type, imageUrl } = message;
    const offered = teams ?? (await noticeIfSlow(fetchChatCollection()).catch(() => null))?.teams;
    // People may have chosen another message while the teams were loaded.
    if (newestChosen.current !== message || !navigation.isFocused()) return;
    if (!offered) {
      showFailure(share.forwardMessageFailure);
      return;
    }
    openRecipientPicker(navigation, {
      teams: offered,
      title: common.send,
      onSuccess: async (userIds, teamIds) => {
        const isSent = await sendToAll({ text, type, imageUrl }, userIds, teamIds, offered).catch(
          () => false,
        );
        if (!isSent) showFailure(common.alert.somethingWentWrong);
      },
    });
  };

  const ownTeam = isTeam ? teams?.find((team) => team.itemId === itemId) : undefined;
  const { deleteMessage } = chat;
  const sendAgain = useCallback(
    (message: MessageRow) =>
      void sendAttachmentAgain(message, {
        conversation,
        onProgressChange: showProgress,
        onKept: () => deleteMessage(message),
      }),
    [conversation, showProgress, deleteMessage],
  );
  const texts = CurrentLanguage.Language.chat;
  const showChat = () => (
    <>
      <MessageList
        {...chat}
        isTeam={isTeam}
        navigation={navigation}
        uploadProgress={uploadProgress}
        currentAudioPlayingMessageId={currentAudioPlayingMessageId}
        onPlay={setPlaying}
        onOpen={openAttachment}
        onSendAgain={ownTeam?.isDisabled ? undefined : sendAgain}
        onShowOptions={showOptions}
        typingUser={isTyping ? name : ''}
      />
      <ChatFoot>
        {ownTeam?.isDisabled ? (
          <View style={styles.disabled} testID="chat-team-disabled">
            <AppText type={TextType.SEMIBOLD} lineHeight={20} style={styles.disabledText}>
              {fillTerms(texts.alert.teamDisabledText)}
            </AppText>
          </View>
        ) : (
          <CreateMessageView
            conversationDetails={conversation}
            conversationId={conversationId}
            onProgressChange={showProgress}
          />
        )}
      </ChatFoot>
    </>
  );
  return (
    <AppKeyboardAvoidingView style={styles.screen}>
      <DataFetchAndDisplayPattern
        loadingState={loadingState}
        retry={arePeopleKnown ? chat.retry : people.retry}
        showFetchingMessage={() => <LoadingMask text={texts.fetchingView.loadingChat} />}
        showData={showChat}
      />
      <ChatMessageItemOptions
        forwardRef={options}
        chatItem={chosen}
        options={
          chosen
            ? messageOptions(chosen, {
                onForwardMessage: (message) => void forwardMessage(message),
                onDeleteMessage: deleteMessage,
              })
            : []
        }
      />
    </AppKeyboardAvoidingView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.PALEGREY },
  disabled: {
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    paddingVertical: 5,
  },
  disabledText: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
});
