import { type Ref, useCallback, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { VideoHandle } from '../../platform/video';
import { LoadingMask } from '../../ui/LoadingMask';
import { MediaFailure } from '../../ui/MediaFailure';
import { AppImage } from '../../ui/pictures/AppImage';
import { CachedImage, type PictureSource } from '../../ui/pictures/CachedImage';
import { Touchable } from '../../ui/Touchable';
import { LISTED_BUFFER, PlayerVideo } from './PlayerVideo';
import { StreamQualityControl } from './StreamQualityControl';
import { AUTO_QUALITY, canChooseQuality, type StreamQuality } from './streamQuality';
import { VideoThumbnailImage } from './VideoThumbnailImage';

export const VideoViewResizeModes = { CONTAIN: 'contain', COVER: 'cover', STRETCH: 'stretch' } as const;
type VideoViewResizeMode = (typeof VideoViewResizeModes)[keyof typeof VideoViewResizeModes];

export interface VideoViewHandle {
  stopPlaying(): void;
}

export interface VideoViewProps {
  ref?: Ref<VideoViewHandle>;
  url: string;
  /** Receives the handle of the inner video, for seeking. */
  forwardRef?: { current: VideoHandle | null } | null;
  autoPlay?: boolean;
  /** If false, an `autoPlay` video doesn't play. */
  videoRate?: boolean;
  disabled?: boolean;
  hideControls?: boolean;
  hideProgressBar?: boolean;
  /** A tap anywhere on the player starts or pauses the video. */
  showMinimalControls?: boolean;
  /** The video never plays: taps call `onViewPress`, long presses `onLongPress`. */
  showOnlyView?: boolean;
  /** The video plays only while `rate` is not 0. */
  exposeControls?: boolean;
  rate?: number;
  resizeMode?: VideoViewResizeMode;
  showPoster?: boolean;
  poster?: PictureSource;
  posterResizeMode?: VideoViewResizeMode;
  onLoadStart?: () => void;
  onLoad?: (event: { duration: number }) => void;
  onEnd?: (event: { duration: number }) => void;
  onError?: (error: { message: string }) => void;
  onViewPress?: () => void;
  onLongPress?: () => void;
  /** Called after a tap on the controls, with true when that stopped the video. */
  onVideoPlayPauseStateChange?: (isStopped: boolean) => void;
  style?: StyleProp<ViewStyle>;
}

const VideoStates = { STOPPED: 0, PLAYING: 1, ERROR: 2 } as const;
type VideoState = (typeof VideoStates)[keyof typeof VideoStates];
const { STOPPED, PLAYING, ERROR } = VideoStates;

/** Loads just enough of a video to show its first picture. */
const STILL_BUFFER = { ahead: 1, toPlay: 1 };
const GLYPH_REACH = { top: 20, bottom: 20, left: 20, right: 20 };

/** Plays one video, with a play button, an error message and, if wanted, a progress bar. */
export function VideoView(props: VideoViewProps) {
  const {
    url,
    forwardRef,
    autoPlay = false,
    hideProgressBar = true,
    exposeControls = false,
    rate = 1,
  } = props;
  const { disabled = false, hideControls = false, showMinimalControls = false, showOnlyView = false } = props;
  const [videoState, setVideoState] = useState<VideoState>(autoPlay ? PLAYING : STOPPED);
  const [hasEnded, setHasEnded] = useState(false);
  // Android lets an app have only so many players, and a chat may show more videos: show their first pictures
  // without a player.
  const isStill = showOnlyView && PlatformHelper.isAndroidApp() && url.startsWith('file:');
  const [isBuffering, setIsBuffering] = useState(!isStill);
  const [duration, setDuration] = useState(0);
  const [currentTime, setCurrentTime] = useState(0);
  const [quality, setQuality] = useState<StreamQuality>(AUTO_QUALITY);
  const [hasQualities] = useState(() => canChooseQuality(url));
  const [attempt, setAttempt] = useState(0);
  const isPlaying = videoState === PLAYING && (!exposeControls || rate !== 0);

  const picture = useRef<VideoHandle | null>(null);
  const attach = useCallback(
    (handle: VideoHandle | null) => {
      picture.current = handle;
      if (forwardRef) forwardRef.current = handle;
    },
    [forwardRef],
  );
  const stopPlaying = useCallback(() => setVideoState((state) => (state === ERROR ? ERROR : STOPPED)), []);
  useImperativeHandle(props.ref, () => ({ stopPlaying }), [stopPlaying]);

  const toggle = () => {
    setHasEnded(false);
    setVideoState(isPlaying ? STOPPED : PLAYING);
  };
  const handlePlayPress = () => {
    toggle();
    props.onVideoPlayPauseStateChange?.(isPlaying);
  };
  const retry = () => {
    setAttempt(attempt + 1);
    setIsBuffering(true);
    setVideoState(autoPlay ? PLAYING : STOPPED);
  };

  const hasFailed = videoState === ERROR;
  const { Theme } = CurrentTheme;
  const { coach, video } = CurrentLanguage.Language;
  return (
    <View style={[styles.player, props.style]}>
      {isStill ? (
        <VideoThumbnailImage
          url={url}
          resizeMode={props.resizeMode ?? VideoViewResizeModes.CONTAIN}
          style={styles.cover}
        />
      ) : (
        <PlayerVideo
          key={attempt}
          ref={attach}
          url={url}
          quality={quality}
          isPlaying={isPlaying}
          // A stopped `autoPlay` video runs on without sound, because its owner waits for `onEnd`.
          isPaused={autoPlay ? hasEnded : !isPlaying}
          rate={autoPlay && props.videoRate === false ? 0 : 1}
          fit={props.resizeMode}
          buffer={showOnlyView ? STILL_BUFFER : showMinimalControls ? LISTED_BUFFER : undefined}
          style={styles.cover}
          onLoadStart={props.onLoadStart}
          onLoad={(event) => {
            if (autoPlay) setVideoState(PLAYING);
            setDuration(event.duration);
            setIsBuffering(false);
            props.onLoad?.(event);
          }}
          onProgress={hideProgressBar ? undefined : (event) => setCurrentTime(event.currentTime)}
          onEnd={() => {
            setVideoState(STOPPED);
            setHasEnded(true);
            picture.current?.seek(0);
            props.onEnd?.({ duration });
          }}
          onError={(error) => {
            setVideoState(ERROR);
            props.onError?.(error);
          }}
          onInterrupted={stopPlaying}
        />
      )}
      {props.showPoster && isBuffering && (
        <CachedImage
          source={props.poster}
          resizeMode={props.posterResizeMode ?? VideoViewResizeModes.CONTAIN}
          style={styles.cover}
        />
      )}
      {isBuffering && !hasFailed && (
        <View style={[styles.cover, styles.dimmed]}>
          <LoadingMask color={Theme.WHITE} style={styles.clear} />
        </View>
      )}
      {!hideControls && !isBuffering && !isPlaying && !hasFailed && (
        <View style={[styles.cover, styles.dimmed]}>
          <AppImage
            fontIcon
            source={ImageAssets.videoPlay}
            size={40}
            tintColor={Theme.WHITE}
            touchBounds={GLYPH_REACH}
            onPress={handlePlayPress}
            renderOnlyIcon={showMinimalControls || showOnlyView}
            disabled={disabled}
            accessibilityLabel={coach.playVideoWithSize}
          />
        </View>
      )}
      {!hideControls && !isBuffering && isPlaying && !showMinimalControls && !showOnlyView && (
        <Touchable
          noFeedback
          style={styles.cover}
          onPress={handlePlayPress}
          disabled={disabled}
          accessibilityLabel={video.pause}
        />
      )}
      {!disabled && !hasFailed && (showOnlyView || showMinimalControls) && (
        <Touchable
          noFeedback
          style={styles.cover}
          onPress={showOnlyView ? props.onViewPress : toggle}
          onLongPress={showOnlyView ? props.onLongPress : undefined}
          accessibilityLabel={isPlaying ? video.pause : coach.playVideoWithSize}
        />
      )}
      {hasFailed && (
        <MediaFailure text={video.unableToLoadVideo} onRetry={disabled || showOnlyView ? undefined : retry} />
      )}
      {isPlaying && !hideProgressBar && !showOnlyView && (
        <View style={styles.bar}>
          <View style={[styles.played, { flex: currentTime }]} />
          <View style={{ flex: Math.max(duration - currentTime, currentTime ? 0 : 1) }} />
        </View>
      )}
      {hasQualities && !hasFailed && (
        <View style={styles.strip}>
          <StreamQualityControl url={url} quality={quality} onChange={setQuality} />
        </View>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  player: { flex: 1, alignSelf: 'stretch', overflow: 'hidden', backgroundColor: Theme.BLACK },
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
  },
  dimmed: { backgroundColor: ColorHelper(Theme.BLACK).alpha(0.5).css(), pointerEvents: 'box-none' },
  clear: { backgroundColor: 'transparent' },
  bar: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    end: 0,
    height: 10,
    flexDirection: 'row',
    overflow: 'hidden',
    backgroundColor: Theme.SILVER,
    borderBottomStartRadius: 3,
    borderBottomEndRadius: 3,
    pointerEvents: 'none',
  },
  played: { backgroundColor: Theme.SUCCESS },
  strip: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    end: 0,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
});
