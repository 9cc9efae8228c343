import { useRef, useState } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { VideoHandle } from '../../platform/video';
import { MediaFailure } from '../../ui/MediaFailure';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { AttachmentPages } from '../viewers/AttachmentPages';
import { PlayerVideo } from './PlayerVideo';
import { StreamQualityControl } from './StreamQualityControl';
import { AUTO_QUALITY, canChooseQuality, type StreamQuality } from './streamQuality';

interface AttachmentVideoProps {
  attachment: { attachmentId?: number | string; fileUrl?: string };
  /** Played if the attachment has no `fileUrl`. */
  attachmentUrl: string;
  /** If set, the server is first asked for the address to play. */
  apiUrl?: string;
  /** The video plays only while `rate` is not 0. */
  exposeControls?: boolean;
  rate?: number;
  /** Stops the video while `isFocused` is false. */
  canHandleFocus?: boolean;
  isFocused?: boolean;
  /** A tap calls `onPressThumbnail` instead of playing. */
  enableOnPressThumbnail?: boolean;
  onPressThumbnail?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  videoContainerStyle?: StyleProp<ViewStyle>;
}

const RATIO = 16 / 9;
const GLYPH = 25;
/** Height kept free around the video, so that its controls stay on the screen of a phone in landscape. */
const CONTROLS = 120;
const REACH = { top: 15, bottom: 10, left: 10, right: 15 };

function VideoControl({ url, firstUrl, ...props }: AttachmentVideoProps & { url: string; firstUrl: string }) {
  const { enableOnPressThumbnail = true, exposeControls = false, rate = 0 } = props;
  const [state, setState] = useState<'stopped' | 'playing' | 'failed'>('stopped');
  const [quality, setQuality] = useState<StreamQuality>(AUTO_QUALITY);
  const [hasQualities] = useState(() => canChooseQuality(firstUrl));
  const [attempt, setAttempt] = useState(0);
  const picture = useRef<VideoHandle>(null);
  const screen = useWindowDimensions();
  const height = Math.min(screen.width / RATIO, screen.height - CONTROLS);
  const isPlaying = state === 'playing' && (!exposeControls || rate !== 0);
  const hasFailed = state === 'failed';

  const handlePress = () => {
    if (enableOnPressThumbnail) props.onPressThumbnail?.();
    else setState(isPlaying ? 'stopped' : 'playing');
  };
  const retry = () => {
    setState('stopped');
    setAttempt(attempt + 1);
  };

  const { WHITE } = CurrentTheme.Theme;
  const { coach, video } = CurrentLanguage.Language;
  return (
    <View style={[styles.container, props.containerStyle]}>
      <View style={[styles.screen, { width: screen.width, height }, props.videoContainerStyle]}>
        <PlayerVideo
          key={attempt}
          ref={picture}
          url={url}
          quality={quality}
          isPlaying={isPlaying}
          style={StyleSheet.absoluteFill}
          onProgress={() => {
            if (props.canHandleFocus && isPlaying && !props.isFocused) setState('stopped');
          }}
          onEnd={() => {
            setState('stopped');
            picture.current?.seek(0);
          }}
          onError={() => setState('failed')}
          onInterrupted={() => setState('stopped')}
        />
        <Touchable
          noFeedback
          style={styles.cover}
          onPress={handlePress}
          disabled={hasFailed}
          accessibilityLabel={isPlaying ? video.pause : coach.playVideoWithSize}
        />
        {hasFailed && <MediaFailure text={video.unableToLoadVideo} onRetry={retry} />}
        {!isPlaying && !hasFailed && (
          <View style={[styles.cover, styles.dimmed]}>
            <AppImage fontIcon renderOnlyIcon source={ImageAssets.videoPlay} size={45} tintColor={WHITE} />
          </View>
        )}
        {isPlaying && (
          <View style={styles.bar}>
            <AppImage
              fontIcon
              source={ImageAssets.replaySVG}
              size={GLYPH}
              tintColor={WHITE}
              touchBounds={REACH}
              onPress={() => picture.current?.seek(0)}
              accessibilityLabel={video.reWatchClip}
            />
            {hasQualities && <StreamQualityControl url={url} quality={quality} onChange={setQuality} />}
            <View style={styles.untouched}>
              <AppImage
                fontIcon
                renderOnlyIcon
                source={ImageAssets.pauseSVG}
                size={GLYPH}
                tintColor={WHITE}
              />
            </View>
          </View>
        )}
      </View>
    </View>
  );
}

/** An attached video, as wide as the screen. */
export function AttachmentVideo(props: AttachmentVideoProps) {
  const { attachment, apiUrl } = props;
  const address = attachment.fileUrl || props.attachmentUrl;
  if (!apiUrl) return <VideoControl url={address} firstUrl={address} {...props} />;
  return (
    <AttachmentPages apiUrl={apiUrl} attachmentId={attachment.attachmentId ?? ''}>
      {([page]) => <VideoControl url={page.pageUrl || address} firstUrl={address} {...props} />}
    </AttachmentPages>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  container: { width: '100%', alignItems: 'center' },
  screen: { marginVertical: 10, overflow: 'hidden', backgroundColor: Theme.BLACK },
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  dimmed: { backgroundColor: ColorHelper(Theme.BLACK).alpha(0.5).css(), pointerEvents: 'none' },
  untouched: { pointerEvents: 'none' },
  bar: {
    position: 'absolute',
    bottom: 10,
    start: 10,
    end: 10,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
});
