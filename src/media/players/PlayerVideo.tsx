import { type Ref, useRef } from 'react';
import { Video, type VideoHandle, type VideoProps } from '../../platform/video';
import { useInView } from '../useInView';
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
  | 'onBuffer';

/** For films of which a list shows many: left to itself, each may fill a phone's memory with 100 MB. */
export const LISTED_BUFFER = { ahead: 10, toPlay: 1 };

interface PlayerVideoProps extends Pick<VideoProps, PassedOn> {
  ref?: Ref<VideoHandle>;
  url: string;
  /** Go with each request for it. */
  headers?: Record<string, string>;
  quality: StreamQuality;
  /** Heard as well as seen. */
  isPlaying: boolean;
  /** False lets the picture run on in silence. */
  isPaused?: boolean;
  /** The system has paused it, as when headphones are pulled out. */
  onInterrupted?: () => void;
}

/** The moving picture of every player: it rests while nobody can see it, and keeps the screen on while it plays. */
export function PlayerVideo({ url, quality, isPlaying, isPaused = !isPlaying, ...props }: PlayerVideoProps) {
  const isInView = useInView();
  const isBuffering = useRef(false);
  useKeepAwake(isPlaying && isInView);
  const handlePlayingChange = (isRunning: boolean) => {
    if (!isRunning && isPlaying && isInView && !isBuffering.current) props.onInterrupted?.();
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
      onLoad={props.onLoad}
      onProgress={props.onProgress}
      onSeeked={props.onSeeked}
      onEnd={props.onEnd}
      onError={props.onError}
      onBuffer={(isWaiting) => {
        isBuffering.current = isWaiting;
        props.onBuffer?.(isWaiting);
      }}
      onPlayingChange={handlePlayingChange}
    />
  );
}
