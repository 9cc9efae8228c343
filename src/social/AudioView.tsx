import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { hourClock } from '../core/dates/clockTexts';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { takeTurn } from '../platform/playTurns';
import { AppText, TextType } from '../ui/AppText';
import { IndicatorSize, LoadingMask } from '../ui/LoadingMask';
import { DataFetchAndDisplayPattern, LoadingState } from '../ui/lists/DataFetchAndDisplayPattern';
import { MediaFailure } from '../ui/MediaFailure';
import { AppImage } from '../ui/pictures/AppImage';
import { SeekBar } from '../ui/SeekBar';
import { openVoiceNote, type VoiceNote } from './openVoiceNote';

export const AudioStates = { PAUSED: 0, PLAYING: 1, ERROR: 2 } as const;
export type AudioState = (typeof AudioStates)[keyof typeof AudioStates];

interface AudioViewProps {
  /** An address or the path of a file. */
  url: string;
  /** True once another sound plays: stops this one and rewinds it, unless it is paused. */
  pauseAudio?: boolean;
  /** Called each time this sound starts to play. */
  onPlay?: () => void;
}

const TICK = 100;

export const getAudioTimeString = hourClock;

const { FETCHING, FETCHED_AND_AVAILABLE } = LoadingState;

/** The player for one sound: a play button and a seek bar in a row. */
export function AudioView({ url, pauseAudio = false, onPlay }: AudioViewProps) {
  const [loadingState, setLoadingState] = useState<LoadingState>(FETCHING);
  const [audioState, setAudioState] = useState<AudioState>(AudioStates.PAUSED);
  const [currentTime, setCurrentTime] = useState(0);
  const [attempt, setAttempt] = useState(0);
  const clip = useRef<VoiceNote | null>(null);
  const isHeld = useRef(false);
  const endTurn = useRef(() => {});
  const isPlaying = audioState === AudioStates.PLAYING;

  const rewind = useCallback(() => {
    clip.current?.sound.stop();
    // Another sound may stop this one after it has failed: it still can't be played.
    setAudioState((state) => (state === AudioStates.ERROR ? state : AudioStates.PAUSED));
    setCurrentTime(0);
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new `attempt` loads the sound again
  useEffect(() => {
    const calledOff = new AbortController();
    const settle = (state: AudioState) => {
      if (calledOff.signal.aborted) return;
      setAudioState(state);
      setLoadingState(FETCHED_AND_AVAILABLE);
    };
    const load = async () => {
      const isLocalFile = !/^https?:/i.test(url);
      const opened = await openVoiceNote({ url, isLocalFile, signal: calledOff.signal });
      if (!opened) return;
      clip.current = opened;
      let wasPlaying = false;
      let hasStopped = false;
      opened.sound.subscribe(({ hasEnded, hasFailed, isPlaying }) => {
        if (calledOff.signal.aborted || hasStopped) return;
        if (hasFailed) {
          hasStopped = true;
          setAudioState(AudioStates.ERROR);
        } else if (hasEnded) rewind();
        // The system pauses the sound during a phone call or while the app is left, and may play it again.
        else if (isPlaying !== wasPlaying) {
          setAudioState(isPlaying ? AudioStates.PLAYING : AudioStates.PAUSED);
        }
        wasPlaying = isPlaying;
      });
      settle(AudioStates.PAUSED);
    };
    setCurrentTime(0);
    setLoadingState(FETCHING);
    if (url) load().catch(() => settle(AudioStates.ERROR));
    else settle(AudioStates.ERROR);
    return () => {
      calledOff.abort();
      clip.current?.close();
      clip.current = null;
    };
  }, [url, attempt, rewind]);

  useEffect(() => {
    if (!isPlaying) return;
    const timer = setInterval(() => {
      if (!isHeld.current) setCurrentTime(clip.current?.sound.position ?? 0);
    }, TICK);
    return () => clearInterval(timer);
  }, [isPlaying]);

  const giveWay = useEffectEvent(() => {
    if (isPlaying) rewind();
    // A paused sound keeps its place, but on Android, it also keeps a player that others may need.
    else clip.current?.freePlayer?.();
  });
  useEffect(() => {
    if (pauseAudio) giveWay();
  }, [pauseAudio]);

  const getActionForAudioPlayback = () => {
    if (isPlaying) {
      clip.current?.sound.pause();
      // A sound that the user has paused keeps its place, whatever starts next.
      endTurn.current();
    } else {
      onPlay?.();
      endTurn.current = takeTurn(rewind);
      clip.current?.sound.play();
    }
    setAudioState(isPlaying ? AudioStates.PAUSED : AudioStates.PLAYING);
  };
  const isUnseekable = clip.current?.sound.isUnseekable;
  const seek = (position: number) => {
    if (isUnseekable) return;
    setCurrentTime(position);
    clip.current?.sound.seek(position).catch(() => undefined);
  };

  const { ALERT, TEXTCOLOR } = CurrentTheme.Theme;
  const { coach, fileUpload, video } = CurrentLanguage.Language;
  const showPlayer = () => {
    if (audioState === AudioStates.ERROR) {
      const retry = url ? () => setAttempt(attempt + 1) : undefined;
      return (
        <View style={styles.row}>
          <MediaFailure text={fileUpload.unableLoadAudio} color={TEXTCOLOR} onRetry={retry} />
        </View>
      );
    }
    const duration = clip.current?.sound.duration ?? 0;
    const time = getAudioTimeString(currentTime);
    return (
      <View style={styles.row}>
        <AppImage
          fontIcon
          source={isPlaying && !pauseAudio ? ImageAssets.pauseSVG : ImageAssets.notStarted}
          size={28}
          tintColor={ALERT}
          onPress={getActionForAudioPlayback}
          accessibilityLabel={isPlaying ? video.pause : coach.playAudioWithSize}
          containerStyle={styles.button}
        />
        <View style={styles.timeline}>
          <AppText type={TextType.XSNORMAL}>{time}</AppText>
          <SeekBar
            value={currentTime}
            maximum={duration}
            onChange={seek}
            onHold={() => {
              isHeld.current = true;
            }}
            onLetGo={() => {
              isHeld.current = false;
            }}
            accessibilityLabel={CurrentLanguage.Language.common.audioText}
            valueText={time}
            style={[styles.seek, isUnseekable && styles.untouched]}
          />
          <AppText type={TextType.XSNORMAL}>{getAudioTimeString(duration)}</AppText>
        </View>
      </View>
    );
  };
  return (
    <DataFetchAndDisplayPattern
      loadingState={loadingState}
      showFetchingMessage={() => <LoadingMask size={IndicatorSize.SMALL} style={styles.row} />}
      showData={showPlayer}
    />
  );
}

const styles = AppStyleSheet.create({
  row: { width: '100%', height: 100, flexDirection: 'row', alignItems: 'center' },
  button: { width: 50, height: 50, alignItems: 'center', justifyContent: 'center' },
  timeline: { width: '80%', flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  seek: { flex: 1 },
  untouched: { pointerEvents: 'none' },
});
