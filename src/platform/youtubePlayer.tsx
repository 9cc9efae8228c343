import { type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { BackHandler } from 'react-native';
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
  /** The video was removed, is private or may not be shown in other apps: it will not play later either. */
  onUnavailable?: () => void;
}

const UNAVAILABLE = ['video_not_found', 'embed_not_allowed'];

// YouTube refuses players that don't say who embeds them. The base address says it.
const page = buildSettings.YOUTUBE_PHONE_PAGE
  ? { baseUrlOverride: buildSettings.YOUTUBE_PHONE_PAGE }
  : { useLocalHTML: true, baseUrlOverride: `https://${buildSettings.APP_ID}` };

// Not 1: a fully opaque web view crashes some Android devices when its screen closes.
const opacity = 0.99;

const wait = (milliseconds: number) =>
  new Promise<undefined>((resolve) => setTimeout(resolve, milliseconds, undefined));

const PATIENCE = 2000;
/** A page that the system has ended never answers: then this resolves with undefined. */
const inTime = (answer?: Promise<number>) => Promise.race([answer, wait(PATIENCE)]);

const NOTE_INTERVAL = 3000;

/**
 * The id goes into the page's script as it is, so nothing but an id may pass.
 * Seen with react-native-youtube-iframe 2.3.
 */
const plainId = (videoId?: string | null) => /[\w-]+/.exec(videoId ?? '')?.[0] ?? '';

/** YouTube's own player in a web view. */
export function YoutubePlayer({
  ref,
  videoId,
  play,
  onChangeState,
  onUnavailable,
  ...props
}: YoutubePlayerProps) {
  const frame = useRef<YoutubeIframeRef>(null);
  const isReady = useRef(false);
  const isGone = useRef(false);
  const state = useRef('');
  /** The last known position, for when the page can't report it. */
  const position = useRef(0);
  /** Counts the players: each page that the system ends gets a new one, which starts at `start`. */
  const [life, setLife] = useState({ count: 0, start: 0 });
  const [isHeld, setHeld] = useState(false);
  const [isFull, setFull] = useState(false);
  const [isLeavingFull, setLeavingFull] = useState(false);

  const findPosition = useCallback(async () => {
    const answer = isReady.current ? await inTime(frame.current?.getCurrentTime()) : undefined;
    position.current = answer ?? position.current;
    return position.current;
  }, []);
  useEffect(() => {
    isGone.current = false;
    const notes = setInterval(findPosition, NOTE_INTERVAL);
    return () => {
      isGone.current = true;
      clearInterval(notes);
    };
  }, [findPosition]);

  useImperativeHandle(
    ref,
    () => ({
      getDuration: async () => {
        for (;;) {
          const canTell = isReady.current && !isGone.current;
          const duration = canTell ? await inTime(frame.current?.getDuration()) : 0;
          if (duration) return duration;
          if (isGone.current) return new Promise(() => {});
          await wait(500);
        }
      },
      getCurrentTime: findPosition,
      seekTo: (seconds) => {
        position.current = seconds;
        frame.current?.seekTo(seconds, true);
      },
    }),
    [findPosition],
  );

  const notifyState = (next: string) => {
    state.current = next;
    if (next === 'playing') {
      isReady.current = true;
      setHeld(false);
    }
    // Screens answer "unstarted" with a jump to where the last visit ended, but a player that replaces
    // another one continues from its position.
    if (next !== 'unstarted' || !life.start) onChangeState(next);
  };
  /** The system has ended the page to free memory. The new player waits for the learner to start it. */
  const revive = () => {
    isReady.current = false;
    if (state.current === 'playing' || state.current === 'buffering') notifyState('paused');
    setHeld(play);
    setFull(false);
    setLeavingFull(false);
    setLife({ count: life.count + 1, start: Math.floor(position.current) });
  };
  useEffect(() => {
    if (!play) setHeld(false);
  }, [play]);

  useEffect(() => {
    if (!isFull) return;
    // Back ends the video's full screen and leaves the screen below open.
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      setFull(false);
      setLeavingFull(true);
      return true;
    });
    return () => subscription.remove();
  }, [isFull]);

  return (
    <YoutubeFrame
      {...page}
      {...props}
      key={life.count}
      ref={frame}
      videoId={plainId(videoId)}
      play={play && !isHeld}
      initialPlayerParams={{ start: life.start || undefined }}
      webViewStyle={{ opacity }}
      webViewProps={{
        // Android ends full screen as soon as it is forbidden.
        allowsFullscreenVideo: !isLeavingFull,
        // Without this, Android would show the page where the phone is, once the app itself may know it.
        // Seen with react-native-webview 14.0.
        geolocationEnabled: false,
        onContentProcessDidTerminate: revive,
        onRenderProcessGone: revive,
      }}
      onReady={() => {
        // A player that replaces another one reports 0 as its position until it plays.
        isReady.current = life.count === 0;
      }}
      onChangeState={notifyState}
      onError={(error: string) => UNAVAILABLE.includes(error) && onUnavailable?.()}
      onFullScreenChange={(isOn: boolean) => {
        setFull(isOn);
        setLeavingFull(false);
      }}
    />
  );
}
