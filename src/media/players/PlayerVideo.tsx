import { type Ref, useEffect, useEffectEvent, useRef } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { logFailure } from '../../models/logFailure';
import { takeTurn } from '../../platform/playTurns';
import { Video, type VideoHandle, type VideoProps } from '../../platform/video';
import { useInView } from '../../ui/useInView';
import type { StreamQuality } from './streamQuality';
import { useKeepAwake } from './useKeepAwake';

type PassedOn =
  | 'style'
  | 'fit'
  | 'rate'
  | 'poster'
  | 'buffer'
  | 'progressInterval'
  | 'playsInBackground'
  | 'title'
  | 'onLoadStart'
  | 'onLoad'
  | 'onProgress'
  | 'onSeeked'
  | 'onEnd'
  | 'onError'
  | 'onBuffer'
  | 'onPlayRequest';

/** For videos in lists. With the default buffer, each one may take up 100 MB of a phone's memory. */
export const LISTED_BUFFER = { ahead: 10, toPlay: 1 };

interface PlayerVideoProps extends Pick<VideoProps, PassedOn> {
  ref?: Ref<VideoHandle>;
  url: string;
  /** Sent with each request for the video. */
  headers?: Record<string, string>;
  quality: StreamQuality;
  /** Whether the video plays with sound. */
  isPlaying: boolean;
  /** Defaults to `!isPlaying`. False while `isPlaying` is false: the picture runs on without sound. */
  isPaused?: boolean;
  /** Called when headphones were pulled out or something else begins to play: the video has to stop. */
  onInterrupted?: () => void;
}

/**
 * The video itself, without controls; every player uses it. Pauses while its screen or page is hidden, and
 * keeps the phone's screen on while it plays.
 */
export function PlayerVideo({ url, quality, isPlaying, isPaused = !isPlaying, ...props }: PlayerVideoProps) {
  const isInView = useInView();
  const isBuffering = useRef(false);
  const hasFailed = useRef(false);
  const isHeard = isPlaying && isInView;
  useKeepAwake(isHeard);
  const interrupt = useEffectEvent(() => props.onInterrupted?.());
  useEffect(() => (isHeard ? takeTurn(() => interrupt()) : undefined), [isHeard]);
  const handlePlayingChange = (isRunning: boolean) => {
    // A video that fails stops, too, but that isn't an interruption.
    const isExpected = isBuffering.current || hasFailed.current;
    if (!isRunning && isPlaying && isInView && !isExpected) props.onInterrupted?.();
  };
  return (
    <Video
      ref={props.ref}
      source={{ uri: url, headers: props.headers }}
      style={props.style}
      fit={props.fit}
      rate={props.rate}
      poster={props.poster}
      buffer={props.buffer}
      progressInterval={props.progressInterval}
      playsInBackground={props.playsInBackground}
      title={props.title}
      height={quality.value ?? null}
      isPaused={isPaused || !isInView}
      isMuted={!isPlaying}
      volume={isPlaying ? 1 : 0}
      onLoadStart={props.onLoadStart}
      onLoad={(event) => {
        hasFailed.current = false;
        props.onLoad?.(event);
      }}
      onProgress={props.onProgress}
      onSeeked={props.onSeeked}
      onEnd={props.onEnd}
      onError={(error) => {
        hasFailed.current = true;
        // Offline, only a video that is on the device should play.
        if (AppHelper.getOnlineStatus() || !/^https?:/i.test(url)) logFailure('Video player', error.message);
        props.onError?.(error);
      }}
      onBuffer={(isWaiting) => {
        isBuffering.current = isWaiting;
        props.onBuffer?.(isWaiting);
      }}
      onPlayingChange={handlePlayingChange}
      onPlayRequest={props.onPlayRequest}
    />
  );
}
