import { useEffect, useEffectEvent } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { useInView } from '../../ui/useInView';
import { AttachmentPages } from '../viewers/AttachmentPages';
import { AudioStates, useClip } from './useClip';
import { useKeepAwake } from './useKeepAwake';

interface AttachmentAudioProps {
  attachment: { attachmentId?: number | string; fileUrl?: string; uri?: string };
  /** If set, the server is first asked for the address to play. */
  apiUrl?: string;
  isLocalFile?: boolean;
  enableAutoPlay?: boolean;
  /** A tap calls `onPressThumbnail` instead of playing. */
  enableOnPressThumbnail?: boolean;
  onPressThumbnail?: () => void;
  /** The sound stops when this turns false. */
  isFocused?: boolean;
  onLongPress?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  audioContainerStyle?: StyleProp<ViewStyle>;
}

function AudioControl({ url, ...props }: AttachmentAudioProps & { url: string }) {
  const { enableOnPressThumbnail = true, isFocused = true } = props;
  const { audioState, play, stop } = useClip(url, props.isLocalFile);
  const isPlaying = audioState === AudioStates.PLAYING;
  const hasFailed = !url || audioState === AudioStates.ERROR;
  useKeepAwake(isPlaying);

  const begin = useEffectEvent(() => {
    if (props.enableAutoPlay && url) void play();
  });
  useEffect(() => begin(), []);
  const isHeard = useInView() && isFocused;
  useEffect(() => {
    if (!isHeard) stop();
  }, [isHeard, stop]);

  const handlePress = () => {
    if (enableOnPressThumbnail) props.onPressThumbnail?.();
    else if (isPlaying) stop();
    else void play();
  };
  const { ACCENTCOLOR, ALERT } = CurrentTheme.Theme;
  const { playAudio, stopAudio, unableLoadAudio } = CurrentLanguage.Language.fileUpload;
  return (
    <Touchable
      style={[styles.container, props.containerStyle]}
      onPress={handlePress}
      onLongPress={props.onLongPress}
      disabled={hasFailed}
    >
      <View style={[styles.control, props.audioContainerStyle]}>
        {hasFailed ? (
          <AppText type={TextType.SBOLD} style={styles.text}>
            {unableLoadAudio}
          </AppText>
        ) : (
          <>
            <AppImage
              fontIcon
              renderOnlyIcon
              source={isPlaying ? ImageAssets.stopSVG : ImageAssets.playSVG}
              size={40}
              tintColor={isPlaying ? ALERT : ACCENTCOLOR}
            />
            <AppText type={TextType.SBOLD} style={styles.text}>
              {isPlaying ? stopAudio : playAudio}
            </AppText>
          </>
        )}
      </View>
    </Touchable>
  );
}

/** A button that plays an audio file from its beginning, or stops it. */
export function AttachmentAudio(props: AttachmentAudioProps) {
  const { attachment, apiUrl } = props;
  const address = attachment.fileUrl || attachment.uri || '';
  if (!apiUrl || !address) return <AudioControl key={address} url={address} {...props} />;
  return (
    <AttachmentPages apiUrl={apiUrl} attachmentId={attachment.attachmentId ?? ''}>
      {([page]) => <AudioControl url={page.pageUrl || address} {...props} />}
    </AttachmentPages>
  );
}

AttachmentAudio.AudioStates = AudioStates;

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  container: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  control: {
    minWidth: 100,
    height: 70,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Theme.GREY,
    borderRadius: 5,
    // Keeps the dark text readable on the black background of the viewers.
    backgroundColor: Theme.WHITE,
  },
  text: { color: Theme.NEUTRALCOLOR, textAlign: 'center' },
});
