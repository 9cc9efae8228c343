import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import YoutubeFrame, { type YoutubeIframeRef } from 'react-native-youtube-iframe';
import { buildSettings } from './buildSettings';

export interface YoutubePlayerHandle {
  /** In seconds; resolves once the player knows it, which may take until it plays. */
  getDuration(): Promise<number>;
  /** In seconds, fractions included; 0 before there is anything to play. */
  getCurrentTime(): Promise<number>;
  seekTo(seconds: number): void;
}

export interface YoutubePlayerProps {
  ref?: Ref<YoutubePlayerHandle>;
  videoId: string;
  play: boolean;
  height: number;
  /** "unstarted", "buffering", "playing", "paused", "ended" and a few more. */
  onChangeState: (state: string) => void;
}

// YouTube refuses players that don't say who embeds them. The base address tells it.
const page = buildSettings.YOUTUBE_PHONE_PAGE
  ? { baseUrlOverride: buildSettings.YOUTUBE_PHONE_PAGE }
  : { useLocalHTML: true, baseUrlOverride: `https://${buildSettings.APP_ID}` };

// Not 1: a fully opaque web view crashes some Android devices when its screen closes.
const opacity = 0.99;

const pause = () => new Promise((resolve) => setTimeout(resolve, 500));

/** YouTube's own player in a web view. */
export function YoutubePlayer({ ref, ...props }: YoutubePlayerProps) {
  const frame = useRef<YoutubeIframeRef>(null);
  const isReady = useRef(false);
  const isGone = useRef(false);
  useEffect(() => {
    isGone.current = false;
    return () => {
      isGone.current = true;
    };
  }, []);

  useImperativeHandle(
    ref,
    () => ({
      getDuration: async () => {
        for (;;) {
          const duration = isReady.current && !isGone.current ? await frame.current?.getDuration() : 0;
          if (duration) return duration;
          if (isGone.current) return new Promise(() => {});
          await pause();
        }
      },
      getCurrentTime: async () => (isReady.current ? ((await frame.current?.getCurrentTime()) ?? 0) : 0),
      seekTo: (seconds) => frame.current?.seekTo(seconds, true),
    }),
    [],
  );

  return (
    <YoutubeFrame
      {...page}
      {...props}
      ref={frame}
      webViewStyle={{ opacity }}
      onReady={() => {
        isReady.current = true;
      }}
    />
  );
}
