import type { ReactNode } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { VideoView } from '../../media/players/VideoView';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { ProgressCircle } from '../../ui/ProgressCircle';
import { AppImage } from '../../ui/pictures/AppImage';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { SeekBar } from '../../ui/SeekBar';
import { Touchable } from '../../ui/Touchable';
import { AudioView } from '../AudioView';
import type { MessageRow } from './messageRows';
import { type UploadState, useAttachment } from './useAttachment';

export interface MessageAttachmentProps {
  message: MessageRow;
  /** State of the user's own upload; null once the others can see the file. */
  upload: UploadState | null;
  /** In percent; -1 while nothing is uploaded. */
  uploadProgress: number;
  /** True while this message's sound isn't the one that plays. */
  isSilent: boolean;
  onPlay: (messageId: string) => void;
  onOpen: (message: MessageRow, shownUrl: string) => void;
  /** Absent in a disabled team, where nobody can write. */
  onSendAgain?: (message: MessageRow) => void;
  onLongPress: () => void;
}

function Ring({ progress }: { progress: number }) {
  const { ACCENTCOLOR, PALEGREY } = CurrentTheme.Theme;
  const isCounted = progress >= 0;
  return (
    <ProgressCircle
      size={30}
      thickness={3}
      indeterminate={!isCounted}
      progress={progress / 100}
      color={ACCENTCOLOR}
      unfilledColor={PALEGREY}
    />
  );
}

const Box = ({ children }: { children: ReactNode }) => <View style={styles.box}>{children}</View>;

function FetchButton({ tintColor, onPress }: { tintColor: string; onPress: () => void }) {
  return (
    <AppImage
      fontIcon
      source={ImageAssets.downloadSVG}
      size={24}
      tintColor={tintColor}
      onPress={onPress}
      testID="chat-download"
      containerStyle={styles.button}
    />
  );
}

/** A sound that is not on the device yet. */
function SilentSound({ onPress }: { onPress: () => void }) {
  const { coach, common } = CurrentLanguage.Language;
  const time = <AppText type={TextType.XSNORMAL}>{coach.audioTimeText}</AppText>;
  return (
    <View style={styles.sound}>
      <FetchButton tintColor={CurrentTheme.Theme.ALERT} onPress={onPress} />
      {time}
      <View style={styles.line} accessibilityLabel={common.audioText}>
        <SeekBar value={0} maximum={0} onChange={() => {}} accessibilityLabel={common.audioText} />
      </View>
      {time}
    </View>
  );
}

function FailedUpload({ isSound, onSendAgain }: { isSound: boolean; onSendAgain?: (() => void) | false }) {
  const { chat, fileUpload } = CurrentLanguage.Language;
  return (
    <Box>
      <AppImage
        renderOnlyIcon
        accessibilityLabel={fileUpload.errorUploadingFile}
        {...(isSound
          ? { fontIcon: true, source: ImageAssets.micSVG, size: 40, tintColor: CurrentTheme.Theme.ALERT }
          : { source: ImageAssets.appCrash, pictureStyles: styles.failed })}
      />
      {onSendAgain && (
        <AppButton buttonNeutral title={chat.sendAgain} onPress={onSendAgain} testID="chat-send-again" />
      )}
    </Box>
  );
}

/** The photo, video or voice note of a message, from the moment it is sent. */
export function MessageAttachment(props: MessageAttachmentProps) {
  const { message, upload, uploadProgress, isSilent, onLongPress, onSendAgain } = props;
  const { type, messageId } = message;
  const { shownUrl, downloadProgress, fetchFile } = useAttachment(message);

  const isSound = type === 'audio';
  if (upload === 'running' || upload === 'elsewhere') {
    return (
      <Box>
        <Ring progress={uploadProgress || -1} />
      </Box>
    );
  }
  if (upload) {
    return (
      <FailedUpload
        isSound={isSound}
        onSendAgain={upload === 'canBeSentAgain' && onSendAgain && (() => onSendAgain(message))}
      />
    );
  }
  if (!shownUrl && downloadProgress >= 0) {
    return (
      <Box>
        <Ring progress={downloadProgress} />
      </Box>
    );
  }
  if (!shownUrl) {
    if (isSound) return <SilentSound onPress={fetchFile} />;
    return (
      <Box>
        <View style={styles.disc}>
          <FetchButton tintColor={CurrentTheme.Theme.WHITE} onPress={fetchFile} />
        </View>
      </Box>
    );
  }
  if (isSound) {
    return (
      <View style={styles.sound}>
        <AudioView url={shownUrl} pauseAudio={isSilent} onPlay={() => props.onPlay(messageId)} />
      </View>
    );
  }
  const open = () => props.onOpen(message, shownUrl);
  if (type === 'video') {
    return (
      <View style={styles.picture}>
        <VideoView showOnlyView url={shownUrl} onViewPress={open} onLongPress={onLongPress} />
      </View>
    );
  }
  return (
    <Touchable
      onPress={open}
      onLongPress={onLongPress}
      accessibilityRole="imagebutton"
      accessibilityLabel={CurrentLanguage.Language.chat.photo}
      testID="chat-photo"
    >
      <CachedImage source={{ uri: shownUrl }} resizeMode="cover" style={styles.picture} />
    </Touchable>
  );
}

const { Theme } = CurrentTheme;
const WIDTH = 230;

const styles = AppStyleSheet.create({
  box: {
    width: WIDTH,
    height: 150,
    gap: 8,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.GREY6,
  },
  picture: { width: WIDTH, height: 170, borderRadius: 10, overflow: 'hidden' },
  failed: { width: 48, height: 48, resizeMode: 'contain' },
  disc: { borderRadius: 22, backgroundColor: Theme.BLACK },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  sound: { width: 250, height: 56, overflow: 'hidden', flexDirection: 'row', alignItems: 'center', gap: 6 },
  line: { flex: 1, pointerEvents: 'none', opacity: 0.5 },
});
