import { useCallback, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../core/languages/inOwnTerms';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { logFailure } from '../../models/logFailure';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { KeyboardRoom } from '../../ui/KeyboardRoom';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useLoad } from '../../ui/lists/useLoad';
import { useBackPress } from '../../ui/useBackPress';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import { ChatFoot } from './ChatFoot';
import { ChatMessageItemOptions } from './ChatMessageItemOptions';
import { CreateMessageView } from './CreateMessageView';
import type { ChatTeam, ChatUser, Conversation } from './chatTypes';
import { toChatTeam, toConversation } from './conversationRecords';
import { openRecipientPicker, sendToAll } from './forwarding';
import { MessageList } from './MessageList';
import { messageOptions } from './messageOptions';
import type { MessageRow } from './messageRows';
import { fetchChatCollection } from './requests';
import { sendAttachmentAgain } from './sendAttachment';
import { useMessages } from './useMessages';
import { useOtherPerson } from './useOtherPerson';

/** The people that the conversation itself names, in case the caller's list lacks them. */
function peopleOf({ itemId, isTeam, name, userName, members = [] }: Conversation): ChatUser[] {
  if (!isTeam) return [{ userId: itemId, userFullName: name, userName }];
  return members.map((member) => ({
    userId: member.memberId ?? 0,
    userFullName: member.userFullName ?? member.name,
    userName: member.userName,
  }));
}

/** The people and teams that the caller passes on. A push notification passes none: they are loaded. */
function usePeopleAndTeams(params: Record<string, any>, conversation: Conversation) {
  const isNeeded = params.isPushNotification === true;
  const load = useLoad({
    key: ['chatCollection', AppHelper.getAppUser().userId],
    load: fetchChatCollection,
    isEnabled: isNeeded,
  });
  const users: ChatUser[] | undefined = isNeeded ? load.data?.usersList : params.userList;
  const teams: ChatTeam[] | undefined = isNeeded ? load.data?.teams : params.teams;
  const userList = useMemo(() => [...(users ?? []), ...peopleOf(conversation)], [users, conversation]);
  return {
    userList,
    teams: useMemo(() => (teams ?? []).map(toChatTeam), [teams]),
    loadingState: isNeeded ? load.loadingState : LoadingState.FETCHED_AND_AVAILABLE,
    retry: load.retry,
  };
}

/** One conversation with a person or a team. */
export function ChatWindow({ navigation, route }: ScreenProps<'CHAT_WINDOW'>) {
  const params = route.params ?? ({} as Record<string, any>);
  const conversation = useMemo(() => toConversation(params.conversation), [params.conversation]);
  const { itemId, isTeam, name } = conversation;
  const conversationId = ChatConnectionHelper.getConversationId(itemId, isTeam);
  const people = usePeopleAndTeams(params, conversation);
  const { userList, teams } = people;
  const arePeopleKnown = people.loadingState === LoadingState.FETCHED_AND_AVAILABLE;

  const chat = useMessages({ conversationId, userList, isReady: arePeopleKnown });
  const { isTyping } = useOtherPerson(conversation, conversationId, (status) =>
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
    if (navigation.isFocused()) showFailure(inOwnTerms(CurrentLanguage.Language.chat.alert.noMember));
    closeOwnScreen(navigation);
  });
  useAppEvent('chat:teamLeft', (teamId) => {
    if (isTeam && teamId === itemId) leaveTeam();
  });
  useEffect(() => {
    if (!isTeam) return;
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
  }, [isTeam, conversation]);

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
  const forwardMessage = ({ text, type, imageUrl }: MessageRow) =>
    openRecipientPicker(navigation, {
      teams,
      title: CurrentLanguage.Language.common.send,
      onSuccess: async (userIds, teamIds) => {
        const isSent = await sendToAll({ text, type, imageUrl }, userIds, teamIds, teams).catch(() => false);
        if (!isSent) showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);
      },
    });

  const ownTeam = isTeam ? teams.find((team) => team.itemId === itemId) : undefined;
  // A push notification may name the team without its members, but the user's reply has to notify them.
  const members = conversation.members?.length ? conversation.members : ownTeam?.members;
  const addressed = useMemo(() => ({ ...conversation, members }), [conversation, members]);
  const { deleteMessage } = chat;
  const sendAgain = useCallback(
    (message: MessageRow) =>
      void sendAttachmentAgain(message, {
        conversation: addressed,
        onProgressChange: showProgress,
        onKept: () => deleteMessage(message),
      }),
    [addressed, showProgress, deleteMessage],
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
              {inOwnTerms(texts.alert.teamDisabledText)}
            </AppText>
          </View>
        ) : (
          <CreateMessageView
            conversationDetails={addressed}
            conversationId={conversationId}
            onProgressChange={showProgress}
          />
        )}
      </ChatFoot>
    </>
  );
  return (
    <KeyboardRoom style={styles.screen}>
      <DataFetchAndDisplayPattern
        loadingState={arePeopleKnown ? chat.loadingState : people.loadingState}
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
                onForwardMessage: forwardMessage,
                onDeleteMessage: deleteMessage,
              })
            : []
        }
      />
    </KeyboardRoom>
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
