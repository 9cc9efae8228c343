import { type ComponentRef, useEffect, useEffectEvent, useRef, useState } from 'react';
import { type TextInput, View } from 'react-native';
import { monotonicTime } from '../../core/dates/measuredTime';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { mayRecord } from '../../core/permissions/PermissionsHelper';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { type FilePickerHandle, FilePickerView, type FileStatus } from '../../media/pickers/FilePickerView';
import { files } from '../../platform/files';
import { isComputer } from '../../platform/isComputer';
import { GrowingField } from '../../ui/GrowingField';
import { AppImage } from '../../ui/pictures/AppImage';
import { sendOnEnter } from '../../ui/sendOnEnter';
import { useDraft } from '../../ui/useDraft';
import { useInView } from '../../ui/useInView';
import { useIsMounted } from '../../ui/useIsMounted';
import { AudioRecordView } from '../AudioRecordView';
import { ChatConnectionHelper } from './ChatConnectionHelper';
import type { Conversation } from './chatTypes';
import { type AttachmentToSend, sendAttachment } from './sendAttachment';
import { newMessage } from './sendMessages';

interface CreateMessageViewProps
  extends Pick<AttachmentToSend, 'useVideoService' | 'contextType' | 'attachmentId'> {
  conversationDetails: Conversation;
  conversationId: string;
  onProgressChange: AttachmentToSend['onProgressChange'];
}

const TYPING_PAUSE = 300;

/**
 * Returns a function to call on each key press. It tells the other person once that the user is typing, and
 * once that they have stopped.
 */
function useTyping(conversationId: string, isTeam: boolean) {
  const lastKey = useRef(Number.NEGATIVE_INFINITY);
  const timer = useRef<ReturnType<typeof setInterval> | null>(null);

  // Leaving the chat doesn't clear the timer: it still has to report that the typing has stopped.
  const check = () => {
    if (monotonicTime() - lastKey.current <= TYPING_PAUSE) return;
    clearInterval(timer.current!);
    timer.current = null;
    void ChatConnectionHelper.sendTyping(conversationId, false);
  };
  return () => {
    lastKey.current = monotonicTime();
    if (isTeam || timer.current) return;
    void ChatConnectionHelper.sendTyping(conversationId, true);
    timer.current = setInterval(check, TYPING_PAUSE);
  };
}

/** In browsers on phones, a press on the button would take the focus from the field, and close the keyboard. */
const keepsKeyboard = { onMouseDown: (event: Event) => event.preventDefault() } as object;

const photoConfig = { quality: 0.2, maxWidth: 1000, maxHeight: 1000, includeBase64: false };
const videoConfig = { includeBase64: false };

/** Where the user writes to a conversation: texts, voice notes, photos and videos. */
export function CreateMessageView(props: CreateMessageViewProps) {
  const { conversationDetails, conversationId } = props;
  const { text: newText, write, giveBack } = useDraft(conversationId, true);
  const [isRecording, setRecording] = useState(false);
  const picker = useRef<FilePickerHandle>(null);
  const reportTyping = useTyping(conversationId, conversationDetails.isTeam);
  const hasText = newText.trim() !== '';
  const isMounted = useIsMounted();
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const isInView = useInView();
  /** Puts the focus back into the field. Not on phones, where that would open the keyboard. */
  const writeOn = () => {
    if (isComputer()) field.current?.focus();
  };
  const begin = useEffectEvent(() => {
    if (isInView) writeOn();
  });
  useEffect(() => {
    if (!isRecording) begin();
  }, [isRecording]);

  const sendMessage = async () => {
    if (!hasText) return;
    const message = newMessage({ conversationId, text: newText });
    const { stored } = ChatConnectionHelper.sendChatMessage(message, message.messageId, conversationDetails);
    write('');
    writeOn();
    if (await stored) return;
    giveBack(newText);
    if (isMounted.current) showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);
  };
  const send = (file: Pick<AttachmentToSend, 'path' | 'fileName' | 'onKept'>) =>
    sendAttachment({
      ...file,
      conversation: conversationDetails,
      onProgressChange: props.onProgressChange,
      useVideoService: props.useVideoService,
      contextType: props.contextType,
      attachmentId: props.attachmentId,
    });

  const checkPermissionForRecording = async () => {
    if (await mayRecord()) setRecording(true);
    else showFailure(CurrentLanguage.Language.explore.alert.needPermissionForRecordAudio);
  };
  const stopRecording = (audioFile: string, isWanted: boolean) => {
    setRecording(false);
    const discard = () => void files.delete(audioFile).catch(() => undefined);
    if (isWanted && audioFile) void send({ path: audioFile, onKept: discard });
    else if (audioFile) discard();
  };
  const onFileStatusChange = ({ error, response }: FileStatus) => {
    if (!error && response?.uri) void send({ path: response.uri, fileName: response.fileName });
  };

  const { Theme } = CurrentTheme;
  const { buzz, chat, common } = CurrentLanguage.Language;
  return (
    <>
      {isRecording ? (
        <AudioRecordView isRecording stopRecording={stopRecording} containerStyle={styles.recorder} />
      ) : (
        <View style={styles.row}>
          <GrowingField
            ref={field}
            autoCorrect={false}
            value={newText}
            onChangeText={(text) => {
              reportTyping();
              write(text);
            }}
            onKeyPress={sendOnEnter(() => void sendMessage())}
            placeholder={chat.privateChatPlaceholder}
            placeholderTextColor={Theme.NEUTRALCOLOR}
            accessibilityLabel={chat.privateChatPlaceholder}
            underlineColorAndroid="transparent"
            testID="chat-text"
            style={styles.field}
          />
          <AppImage
            fontIcon
            source={ImageAssets.attachmentSVG}
            size={22}
            tintColor={Theme.TEXTCOLORSIX}
            onPress={() => picker.current?.openPicker()}
            accessibilityLabel={buzz.attachmentsText}
            testID="chat-attach"
            containerStyle={styles.button}
          />
          <AppImage
            fontIcon
            source={ImageAssets.micSVG}
            size={22}
            tintColor={Theme.TEXTCOLORSIX}
            onPress={() => void checkPermissionForRecording()}
            accessibilityLabel={chat.recordVoiceNote}
            testID="chat-record"
            containerStyle={styles.button}
          />
          <View {...keepsKeyboard}>
            <AppImage
              fontIcon
              directionSense
              source={ImageAssets.sendSVG}
              size={24}
              tintColor={hasText ? Theme.SUCCESS : Theme.COOLGREYFOUR}
              disabled={!hasText}
              onPress={() => void sendMessage()}
              accessibilityLabel={common.send}
              testID="chat-send"
              containerStyle={styles.button}
            />
          </View>
        </View>
      )}
      <FilePickerView
        ref={picker}
        showMultipleOptions
        hideOthers
        hideVideo={false}
        cameraConfig={photoConfig}
        videoConfig={videoConfig}
        onFileStatusChange={onFileStatusChange}
      />
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  recorder: { height: 58, paddingHorizontal: 8 },
  row: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    minHeight: 50,
    paddingHorizontal: 8,
    paddingVertical: 7,
  },
  field: {
    flex: 1,
    minHeight: 44,
    maxHeight: PlatformHelper.isiOS() ? 120 : 140,
    paddingHorizontal: 14,
    paddingTop: 12,
    paddingBottom: 12,
    marginEnd: 4,
    borderRadius: 22,
    color: Theme.TEXTCOLOR,
    backgroundColor: Theme.CHATINPUTBG,
  },
  button: { width: 40, height: 44, alignItems: 'center', justifyContent: 'center' },
});
