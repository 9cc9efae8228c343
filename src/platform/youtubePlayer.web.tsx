import { createElement, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { buildSettings } from './buildSettings';
import type { YoutubePlayerProps } from './youtubePlayer';

const STATES: Record<string, string> = {
  '-1': 'unstarted',
  0: 'ended',
  1: 'playing',
  2: 'paused',
  3: 'buffering',
  5: 'video cued',
};

/** The video was removed or is private, or may not be shown on other sites, which has two codes. */
const UNAVAILABLE = [100, 101, 150];

const addressOf = (site: URL, videoId: string) => {
  const question = new URLSearchParams({
    enablejsapi: '1',
    playsinline: '1',
    rel: '0',
    origin: window.location.origin,
  });
  return `${site.href.replace(/\/$/, '')}/embed/${encodeURIComponent(videoId)}?${question}`;
};

const GREETING = 250;
const nothing = { duration: 0, currentTime: 0, state: '' };

/** YouTube's player in a frame, controlled by messages: its own script would run in the app's page. */
export function YoutubePlayer({ ref, videoId, play, height, ...tell }: YoutubePlayerProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const known = useRef({ ...nothing });
  const waiting = useRef<((duration: number) => void)[]>([]);
  const [isLoaded, setLoaded] = useState(false);
  const [isReady, setReady] = useState(false);

  // Read the address only when a video is shown. Screens without one load this file, too, and `new URL`
  // throws if the setting is empty.
  const [{ site, post, command }] = useState(() => {
    const site = new URL(buildSettings.YOUTUBE_URL);
    const post = (message: object) =>
      frame.current?.contentWindow?.postMessage(
        JSON.stringify({ ...message, id: 1, channel: 'widget' }),
        site.origin,
      );
    return {
      site,
      post,
      command: (func: string, ...args: unknown[]) => post({ event: 'command', func, args }),
    };
  });

  useImperativeHandle(
    ref,
    () => ({
      getDuration: () =>
        new Promise((resolve) => {
          if (known.current.duration) resolve(known.current.duration);
          else waiting.current.push(resolve);
        }),
      getCurrentTime: async () => known.current.currentTime,
      seekTo: (seconds) => {
        known.current.currentTime = seconds;
        command('seekTo', seconds, true);
      },
    }),
    [command],
  );

  const notifyState = (number: unknown) => {
    const state = STATES[String(number)];
    if (!state || state === known.current.state) return;
    known.current.state = state;
    tell.onChangeState(state);
  };
  const handleMessage = useEffectEvent(({ source, origin, data }: MessageEvent) => {
    if (source !== frame.current?.contentWindow || origin !== site.origin || typeof data !== 'string') return;
    const { event, info } = JSON.parse(data);
    if (event === 'onReady') {
      setReady(true);
      command('addEventListener', 'onStateChange');
      command('addEventListener', 'onError');
    }
    if (event === 'onStateChange') notifyState(info);
    if (event === 'onError' && UNAVAILABLE.includes(Number(info))) tell.onUnavailable?.();
    if (event !== 'infoDelivery' && event !== 'initialDelivery') return;
    const { duration, currentTime, playerState } = info ?? {};
    if (typeof currentTime === 'number') known.current.currentTime = currentTime;
    if (duration > 0) {
      known.current.duration = duration;
      for (const resolve of waiting.current.splice(0)) resolve(duration);
    }
    notifyState(playerState);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each video is a page of its own
  useEffect(() => {
    known.current = { ...nothing };
    setLoaded(false);
    setReady(false);
    const listen = (event: MessageEvent) => handleMessage(event);
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, [videoId]);

  // YouTube's page sends nothing until it is greeted, and may miss the first greetings.
  useEffect(() => {
    if (!isLoaded || isReady) return;
    const greet = () => post({ event: 'listening' });
    greet();
    const timer = setInterval(greet, GREETING);
    return () => clearInterval(timer);
  }, [isLoaded, isReady, post]);

  useEffect(() => {
    if (isReady) command(play ? 'playVideo' : 'pauseVideo');
  }, [isReady, play, command]);

  return createElement('iframe', {
    ref: frame,
    key: videoId,
    src: addressOf(site, videoId),
    title: 'YouTube',
    allow: 'autoplay; fullscreen; encrypted-media; picture-in-picture',
    // Shows YouTube who embeds the player; without that, it refuses to play.
    referrerPolicy: 'strict-origin-when-cross-origin',
    style: { display: 'block', width: '100%', height, border: 0 },
    onLoad: () => setLoaded(true),
  });
}
