import { useVideoPlayer, VideoView } from 'expo-video';
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import {
  DeviceEventEmitter,
  Image,
  Platform,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { addFilm, backgroundPlayers, keepSoundOpen } from './audioMode';
import { toFileUri } from './filePaths';
import { mediaAddress } from './mediaAddress';

export interface VideoHandle {
  /** Seconds. */
  seek(position: number): void;
  getPosition(): number;
  enterFullscreen(): void;
}

export interface VideoProps {
  ref?: Ref<VideoHandle>;
  /** An address or a file's path; headers reach adaptive streams only in a browser. */
  source: { uri: string; headers?: Record<string, string> };
  style?: StyleProp<ViewStyle>;
  isPaused?: boolean;
  isMuted?: boolean;
  /** 0 to 1. */
  volume?: number;
  rate?: number;
  isRepeating?: boolean;
  fit?: 'contain' | 'cover' | 'stretch';
  /** The address of a picture that shows until the video does. */
  poster?: string;
  /** Lines of an adaptive stream's variant ("720" for 720p); null lets the player choose. */
  height?: number | null;
  hasControls?: boolean;
  playsInBackground?: boolean;
  /** The video's name in the system's controls while it plays in the background. */
  title?: string;
  /** Milliseconds between two `onProgress` calls. */
  progressInterval?: number;
  /** How many seconds are loaded ahead, and how many must be loaded before the video starts. */
  buffer?: { ahead: number; toPlay: number };
  onLoadStart?: () => void;
  onLoad?: (event: { duration: number; width: number; height: number }) => void;
  onProgress?: (event: { currentTime: number; duration: number; bufferedTime: number }) => void;
  /** Called when the picture at the new position is visible. */
  onSeeked?: () => void;
  onBuffer?: (isBuffering: boolean) => void;
  /** Also called when the system pauses the video, for example because headphones were pulled out. */
  onPlayingChange?: (isPlaying: boolean) => void;
  /**
   * Somebody has pressed the play button of their headphones while the video is paused (Android). Returns whether it
   * plays from now on.
   */
  onPlayRequest?: () => boolean;
  onEnd?: () => void;
  onError?: (error: { message: string }) => void;
  onFullscreenChange?: (isFullscreen: boolean) => void;
}

/** At some other addresses, such as "rtsp://x", Android's player crashes the app; an empty one only fails. */
// Seen with expo-video 58.0.
const PLAYABLE = /^(?:https?|file|content|data):/i;

const WIDEST = 10_000;
const SEEK_CHECK = 100;
const MAX_SEEK_CHECKS = 50;
/** In seconds: the video may play on between two checks. */
const NEAR = 2;
/** For how many milliseconds after a change the player may still report the state before it. */
const ECHO = 1000;

export function Video({ ref, ...props }: VideoProps) {
  const { isPaused = false, isMuted = false, volume = 1, rate = 1, height = null } = props;
  const view = useRef<VideoView>(null);
  const [isShown, setShown] = useState(false);
  const { uri, headers } = props.source;
  const address = uri.startsWith('/') ? toFileUri(uri) : mediaAddress(uri);
  const source = {
    uri: Platform.OS !== 'android' || PLAYABLE.test(address) ? address : '',
    headers,
    metadata: props.title ? { title: props.title } : undefined,
  };
  const player = useVideoPlayer(source, (created) => {
    // Voices keep their pitch at every speed. On Android that is off by default.
    created.preservesPitch = true;
    // With two videos on a page, Android's screen would never turn off, even if none plays. Callers keep the
    // screen on while a video plays.
    // Seen with expo-video 58.0.
    if (Platform.OS === 'android') created.keepScreenOnWhilePlaying = false;
    const { ahead, toPlay } = props.buffer ?? {};
    if (ahead)
      created.bufferOptions = { preferredForwardBufferDuration: ahead, minBufferForPlayback: toPlay };
  });

  const awaitSeek = useRef((_position: number) => {});
  const changedAt = useRef(0);

  useImperativeHandle(
    ref,
    () => ({
      seek: (position) => {
        player.currentTime = position;
        awaitSeek.current(position);
      },
      getPosition: () => player.currentTime,
      enterFullscreen: () => void view.current?.enterFullscreen(),
    }),
    [player],
  );

  useEffect(() => (Platform.OS === 'android' ? addFilm(player) : undefined), [player]);

  useEffect(() => {
    changedAt.current = performance.now();
    player.loop = props.isRepeating ?? false;
    player.muted = isMuted;
    player.volume = volume;
    player.timeUpdateEventInterval = (props.progressInterval ?? 250) / 1000;
    player.staysActiveInBackground = props.playsInBackground ?? false;
    // Without a notification, Android stops background playback after a few minutes.
    player.showNowPlayingNotification =
      Platform.OS === 'android' && props.playsInBackground === true && !isPaused;
    player.maxResolution = height ? { width: WIDEST, height } : null;
    if (rate > 0) player.playbackRate = rate;
    if (isPaused || rate === 0) player.pause();
    else player.play();
  }, [
    player,
    isPaused,
    isMuted,
    volume,
    rate,
    height,
    props.isRepeating,
    props.progressInterval,
    props.playsInBackground,
  ]);

  // An iPhone's sound stays open until the video is removed, even after it has been muted: otherwise, the
  // video would stop.
  const [wasHeard, setWasHeard] = useState(false);
  if (!wasHeard && !isPaused && !isMuted) setWasHeard(true);
  useEffect(() => {
    if (!wasHeard) return;
    const kept = keepSoundOpen().catch(() => undefined);
    return () => void kept.then((close) => close?.());
  }, [wasHeard]);

  useEffect(() => {
    if (!props.playsInBackground) return;
    backgroundPlayers.add(player);
    return () => void backgroundPlayers.delete(player);
  }, [player, props.playsInBackground]);

  const notify = useEffectEvent((report: (handlers: typeof props) => void) => report(props));
  useEffect(() => {
    setShown(false);
    notify((handlers) => handlers.onLoadStart?.());
    const subscriptions = [
      player.addListener('sourceLoad', ({ duration, availableVideoTracks }) => {
        // iOS also reports this for a video that it couldn't load.
        if (player.status === 'error') return;
        const size = availableVideoTracks[0]?.size ?? { width: 0, height: 0 };
        notify((handlers) => handlers.onLoad?.({ duration, ...size }));
      }),
      player.addListener('timeUpdate', ({ currentTime, bufferedPosition }) =>
        notify((handlers) =>
          handlers.onProgress?.({ currentTime, duration: player.duration, bufferedTime: bufferedPosition }),
        ),
      ),
      player.addListener('statusChange', ({ status, error }) => {
        if (status === 'error') notify((handlers) => handlers.onError?.({ message: error?.message ?? '' }));
        else notify((handlers) => handlers.onBuffer?.(status === 'loading'));
      }),
      player.addListener('playingChange', ({ isPlaying }) =>
        notify((handlers) => {
          handlers.onPlayingChange?.(isPlaying);
          // The button of headphones starts Android's player itself: a paused video would run on without sound.
          // Seen with expo-video 58.0.
          if (Platform.OS !== 'android' || !isPlaying || !handlers.isPaused) return;
          const isPress = performance.now() - changedAt.current > ECHO;
          if (!isPress || !handlers.onPlayRequest?.()) player.pause();
        }),
      ),
      // Without headphones, Android's videos would continue aloud (plugins/androidHeadphones.cjs).
      // Seen with expo-video 58.0.
      DeviceEventEmitter.addListener('headphonesGone', () => {
        // A video that is paused while it loads doesn't report this: the page would show it as playing, but
        // it would stand still.
        if (player.playing && !player.muted) player.pause();
      }),
      player.addListener('playToEnd', () => notify((handlers) => handlers.onEnd?.())),
    ];
    // The player doesn't report the end of a seek, so check for it repeatedly.
    let check: ReturnType<typeof setInterval> | undefined;
    awaitSeek.current = (position) => {
      clearInterval(check);
      let checksLeft = MAX_SEEK_CHECKS;
      // An iPhone's video is ready all the time, but plays on at its old position until the new one is found.
      const isOnWay = () =>
        Platform.OS === 'ios' && Math.abs(player.currentTime - position) > NEAR && --checksLeft > 0;
      check = setInterval(() => {
        if (player.status === 'loading' || (player.status !== 'error' && isOnWay())) return;
        clearInterval(check);
        if (player.status !== 'error') notify((handlers) => handlers.onSeeked?.());
      }, SEEK_CHECK);
    };
    return () => {
      clearInterval(check);
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [player]);

  return (
    <View style={props.style}>
      <VideoView
        ref={view}
        player={player}
        style={StyleSheet.absoluteFill}
        contentFit={props.fit === 'stretch' ? 'fill' : (props.fit ?? 'contain')}
        nativeControls={props.hasControls ?? false}
        surfaceType="textureView"
        onFirstFrameRender={() => setShown(true)}
        onFullscreenEnter={() => props.onFullscreenChange?.(true)}
        onFullscreenExit={() => props.onFullscreenChange?.(false)}
      />
      {props.poster && !isShown ? (
        <Image
          source={{ uri: mediaAddress(props.poster) }}
          style={StyleSheet.absoluteFill}
          resizeMode="contain"
        />
      ) : null}
    </View>
  );
}
