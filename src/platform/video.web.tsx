import type Hls from 'hls.js';
import { createElement, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { browserHeaders } from './browserHeaders';
import { files } from './files';
import { storeCookies } from './pageCookies.web';
import type { VideoProps } from './video';

/** How many seconds of a stream are loaded ahead while it plays. At rest, `buffer` may ask for less. */
const AHEAD = 25;

const fits = { contain: 'contain', cover: 'cover', stretch: 'fill' } as const;

/** iPhones' browsers have their own functions for full screen, which shows the system's controls. */
interface IPhoneVideo extends HTMLVideoElement {
  webkitSupportsFullscreen?: boolean;
  webkitEnterFullscreen?(): void;
  webkitExitFullscreen?(): void;
}

function levelOf(stream: Hls, height: number | null): number {
  return height === null ? -1 : stream.levels.findIndex((level) => level.height === height);
}

export function Video({ ref, ...props }: VideoProps) {
  const { isPaused = false, isMuted = false, volume = 1, rate = 1, height = null } = props;
  const { uri, headers } = props.source;
  const element = useRef<IPhoneVideo>(null);
  const ownsScreen = useRef(false);
  const stream = useRef<Hls | null>(null);
  const lastProgress = useRef(0);
  const [uriWithCookie, setUriWithCookie] = useState<string | null>(null);
  const usesCookie = uriWithCookie === uri;

  useImperativeHandle(
    ref,
    () => ({
      seek: (position) => {
        if (element.current) element.current.currentTime = position;
      },
      getPosition: () => element.current?.currentTime ?? 0,
      enterFullscreen: () => {
        const film = element.current;
        if (film?.requestFullscreen) film.requestFullscreen().catch(() => undefined);
        else if (film?.webkitSupportsFullscreen) film.webkitEnterFullscreen?.();
      },
    }),
    [],
  );

  const play = useEffectEvent(() => {
    const video = element.current;
    if (!video) return;
    video.muted = isMuted;
    video.volume = volume;
    if (rate > 0) video.playbackRate = rate;
    if (isPaused || rate === 0) {
      video.pause();
      // Leave full screen: what the video was paused for, such as a question, is on the page.
      if (ownsScreen.current) video.webkitExitFullscreen?.();
    }
    // Browsers refuse sound before the first tap on the page: the video then waits for its play button.
    else {
      video.play()?.catch(({ name }: Error) => {
        if (name === 'NotAllowedError') props.onPlayingChange?.(false);
      });
    }
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: passes each change on to the player
  useEffect(() => play(), [isPaused, isMuted, volume, rate]);

  const followScreen = useEffectEvent(({ type }: Event) => {
    ownsScreen.current = type === 'webkitbeginfullscreen';
    if (!ownsScreen.current && element.current?.paused) props.onPlayingChange?.(false);
  });
  useEffect(() => {
    for (const type of ['webkitbeginfullscreen', 'webkitendfullscreen'])
      element.current?.addEventListener(type, (event) => followScreen(event));
  }, []);

  const handleError = (message: string) => {
    const cookie = headers?.Cookie;
    const isEmpty = element.current?.readyState === HTMLMediaElement.HAVE_NOTHING;
    // Scripts can't send a cookie, but the browser sends a stored one. Not at the first try: if a server
    // allows any site, browsers refuse its streams when they were requested with cookies.
    if (cookie && !usesCookie && isEmpty && storeCookies(uri, cookie)) setUriWithCookie(uri);
    else props.onError?.({ message });
  };
  const fail = useEffectEvent(handleError);
  const load = useEffectEvent(async (isCurrent: () => boolean) => {
    const video = element.current;
    if (!video) return;
    props.onLoadStart?.();
    const isStream = /\.m3u8(\?|#|$)/i.test(uri);
    // Use the browser's own stream player only where hls.js can't run: it offers no choice of quality.
    const playsItself = !('MediaSource' in window) && video.canPlayType('application/vnd.apple.mpegurl');
    if (isStream && !playsItself) {
      const { default: HlsPlayer } = await import('hls.js');
      if (!isCurrent()) return;
      const player = new HlsPlayer({
        xhrSetup: (call) => {
          call.withCredentials = usesCookie;
          for (const [name, value] of Object.entries(browserHeaders(headers, 'cookie'))) {
            call.setRequestHeader(name, value);
          }
        },
        maxBufferLength: props.buffer?.ahead ?? AHEAD,
        // Otherwise, the player continues until 60 MB are loaded.
        maxBufferSize: 0,
      });
      stream.current = player;
      player.on(HlsPlayer.Events.MANIFEST_PARSED, () => {
        player.currentLevel = levelOf(player, height);
        play();
      });
      player.on(HlsPlayer.Events.ERROR, (_event, { fatal, details }) => {
        if (fatal) fail(details);
      });
      player.loadSource(uri);
      player.attachMedia(video);
      return;
    }
    const address = /^(\/|file:)/i.test(uri) ? await files.displayUrl(uri) : uri;
    if (!isCurrent()) return;
    video.src = address;
    play();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each address and each try has a player of its own
  useEffect(() => {
    let isCurrent = true;
    load(() => isCurrent).catch((error: Error) => fail(error.message));
    return () => {
      isCurrent = false;
      stream.current?.destroy();
      stream.current = null;
    };
  }, [uri, usesCookie]);

  useEffect(() => {
    if (stream.current?.levels.length) stream.current.currentLevel = levelOf(stream.current, height);
  }, [height]);

  return (
    <View style={props.style}>
      {createElement('video', {
        ref: element,
        poster: props.poster,
        loop: props.isRepeating,
        controls: props.hasControls,
        playsInline: true,
        style: { width: '100%', height: '100%', objectFit: fits[props.fit ?? 'contain'] },
        onLoadedMetadata: ({ currentTarget: video }) =>
          props.onLoad?.({ duration: video.duration, width: video.videoWidth, height: video.videoHeight }),
        onTimeUpdate: ({ currentTarget: video }) => {
          const now = performance.now();
          if (now - lastProgress.current < (props.progressInterval ?? 250)) return;
          lastProgress.current = now;
          const { currentTime, duration, buffered } = video;
          const bufferedTime = buffered.length > 0 ? buffered.end(buffered.length - 1) : 0;
          props.onProgress?.({ currentTime, duration, bufferedTime });
        },
        onSeeked: () => props.onSeeked?.(),
        onWaiting: () => props.onBuffer?.(true),
        onCanPlay: () => props.onBuffer?.(false),
        onPlay: () => props.onPlayingChange?.(true),
        onPlaying: () => {
          if (stream.current) stream.current.config.maxBufferLength = AHEAD;
        },
        onPause: () => {
          // In an iPhone's full screen, the user can resume with the system's controls, but can't see the
          // page's: report no pause yet.
          if (!ownsScreen.current) props.onPlayingChange?.(false);
        },
        onEnded: () => props.onEnd?.(),
        // A video element without a source also fires this event, but then `error` is empty.
        onError: ({ currentTarget: video }) => {
          if (video.error) handleError(video.error.message || 'The video cannot be played');
        },
      })}
    </View>
  );
}
