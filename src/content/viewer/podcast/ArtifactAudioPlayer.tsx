import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import { View } from 'react-native';
import { hourClock } from '../../../core/dates/clockTexts';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import type { GlyphName } from '../../../core/theme/glyphNames';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import type { ArtifactModule } from '../../../models/module/ArtifactModule';
import { takeTurn } from '../../../platform/playTurns';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { BottomBar } from '../../../ui/BottomBar';
import { usePageInsets } from '../../../ui/bottomPadding';
import { LoadingMask } from '../../../ui/LoadingMask';
import { AppImage } from '../../../ui/pictures/AppImage';
import { AppSVG } from '../../../ui/pictures/AppSVG';
import { SeekBar } from '../../../ui/SeekBar';
import { Touchable } from '../../../ui/Touchable';
import { useLatest } from '../../../ui/useLatest';
import { useSound } from './useSound';

export interface ArtifactAudioPlayerHandle {
  /** Returns false if nothing was playing. */
  pausePlayback(): boolean;
  resumePlayback(): void;
}

interface ArtifactAudioPlayerProps {
  ref?: Ref<ArtifactAudioPlayerHandle>;
  artifact: ArtifactModule;
  onChangeState: (state: 'playing' | 'paused') => void;
}

/** Without the safe area below the player. */
export const PLAYER_HEIGHT = 140;
const BACK = 10;
const FORWARD = 30;
const rates = [1, 1.25, 1.5, 1.75, 2];

interface SkipProps {
  icon: GlyphName;
  seconds: number;
  label: string;
  onPress: () => void;
  testID: string;
}

const Skip = ({ icon, seconds, label, onPress, testID }: SkipProps) => (
  <Touchable onPress={onPress} accessibilityLabel={label} testID={testID} style={styles.skip}>
    <AppImage fontIcon renderOnlyIcon source={icon} size={34} tintColor={CurrentTheme.Theme.WHITE} />
    <AppText type={TextType.XXSBOLD} allowFontScaling={false} style={styles.skipText}>
      {seconds}
    </AppText>
  </Touchable>
);

/** Plays a podcast, with its controls at the bottom of the screen. */
export function ArtifactAudioPlayer({ ref, artifact, onChangeState }: ArtifactAudioPlayerProps) {
  const { enrollmentUrl, estimatedDurationInSecs, name, moduleImageUrl, source } = artifact;
  const { bottom } = usePageInsets();
  const [rate, setRate] = useState(rates[0]);
  const sound = useSound(enrollmentUrl, { playbackRate: rate, onEnd: () => end() });
  const { isPlaying, currentTime, duration } = sound;
  // A stream may not report its duration, and may be longer than estimated.
  const length = duration || Math.max(estimatedDurationInSecs || 0, currentTime);

  const start = () => {
    if (PlatformHelper.isAndroid()) {
      // `source` may be a key instead of a name.
      const artist = artifact.moduleData.sourceDisplayName || source;
      sound.showOnLockScreen({ title: name, artist, artworkUrl: moduleImageUrl });
    }
    sound.play();
  };
  const end = () => sound.stop();
  const seek = (seconds: number) => sound.seek(Math.max(0, Math.min(duration || seconds, seconds)));

  const latest = useLatest({ isPlaying, start, pause: sound.pause });
  useImperativeHandle(
    ref,
    () => ({
      pausePlayback() {
        const { isPlaying: wasPlaying, pause } = latest.current;
        if (wasPlaying) pause();
        return wasPlaying;
      },
      resumePlayback() {
        if (!latest.current.isPlaying) latest.current.start();
      },
    }),
    [],
  );

  const [giveWay] = useState(() => () => latest.current.pause());
  const report = useEffectEvent(onChangeState);
  useEffect(() => {
    if (!isPlaying) return;
    report('playing');
    // A podcast that is waiting for the network isn't playing, but continues by itself: it keeps its turn.
    takeTurn(giveWay);
    return () => report('paused');
  }, [isPlaying, giveWay]);

  // The podcast may be longer than estimated, so only its own duration counts.
  const hasEnded = duration > 0 && currentTime >= duration;
  const finish = useEffectEvent(end);
  useEffect(() => {
    if (hasEnded) finish();
  }, [hasEnded]);

  const { artifact: texts, common, fileUpload } = CurrentLanguage.Language;
  const { WHITE, AUDIO_SEEK_BAR_COLOR, AUDIO_PROGRESS_COLOR } = CurrentTheme.Theme;
  const frame = [styles.panel, { height: PLAYER_HEIGHT + bottom, paddingBottom: bottom }];
  if (sound.hasFailed) {
    return (
      <BottomBar isBare style={[frame, styles.failure]}>
        <AppText style={styles.failureText}>{fileUpload.unableLoadAudio}</AppText>
        <AppButton buttonNeutral title={common.tryAgainText} onPress={sound.retry} testID="podcast-retry" />
      </BottomBar>
    );
  }
  if (sound.loading) {
    return (
      <BottomBar isBare style={frame}>
        <LoadingMask
          color={WHITE}
          text={texts.fetchingView.loadingPodCast}
          textStyle={styles.loadingText}
          style={styles.loading}
        />
      </BottomBar>
    );
  }
  const time = `${hourClock(currentTime)} / ${hourClock(length)}`;
  return (
    <BottomBar isBare style={frame}>
      <SeekBar
        value={currentTime}
        maximum={length}
        onChange={(seconds) => seek(Math.round(seconds))}
        accessibilityLabel={texts.podcastPosition}
        valueText={time}
        style={styles.bar}
        renderTrack={(part, width) => (
          <>
            <AppSVG source={SvgAssets.audioSeekBar} fill={AUDIO_SEEK_BAR_COLOR} width={width} height={24} />
            <View style={[styles.heard, { width: part * width }]}>
              <AppSVG source={SvgAssets.audioSeekBar} fill={AUDIO_PROGRESS_COLOR} width={width} height={24} />
            </View>
          </>
        )}
      />
      <View style={styles.controls}>
        <AppText type={TextType.XSNORMAL} numberOfLines={2} style={[styles.side, styles.time]}>
          {time}
        </AppText>
        <Skip
          icon={ImageAssets.audioBackward}
          seconds={BACK}
          label={texts.skipBack}
          onPress={() => seek(currentTime - BACK)}
          testID="podcast-back"
        />
        <Touchable
          onPress={isPlaying ? sound.pause : start}
          accessibilityLabel={isPlaying ? texts.pausePodcast : texts.playPodcast}
          testID="podcast-play"
          style={styles.play}
        >
          <AppImage
            fontIcon
            renderOnlyIcon
            source={isPlaying ? ImageAssets.pauseSVG : ImageAssets.audioPlay}
            size={isPlaying ? 30 : 22}
            tintColor={WHITE}
          />
        </Touchable>
        <Skip
          icon={ImageAssets.audioForward}
          seconds={FORWARD}
          label={texts.skipForward}
          onPress={() => seek(currentTime + FORWARD)}
          testID="podcast-forward"
        />
        <View style={[styles.side, styles.atEnd]}>
          <Touchable
            onPress={() => setRate(rates[(rates.indexOf(rate) + 1) % rates.length])}
            hitSlop={{ top: 8, bottom: 8 }}
            testID="podcast-speed"
            style={styles.speed}
          >
            <AppText type={TextType.XSBOLD} numberOfLines={1} style={styles.speedText}>
              {`${rate} x`}
            </AppText>
          </Touchable>
        </View>
      </View>
    </BottomBar>
  );
}

const { Theme } = CurrentTheme;
const leftToRight = { writingDirection: 'ltr' } as const;

const styles = AppStyleSheet.create({
  panel: {
    justifyContent: 'center',
    gap: 6,
    backgroundColor: Theme.AUDIO_PLAYER_BACKGROUND,
    shadowColor: Theme.SHADOW,
    shadowOffset: { width: 0, height: -2 },
    shadowRadius: 6,
    shadowOpacity: 0.3,
    elevation: 8,
  },
  loading: { backgroundColor: Theme.TRANSPARENT },
  loadingText: { color: Theme.WHITE },
  failure: { alignItems: 'center', gap: 12 },
  failureText: { color: Theme.WHITE, textAlign: 'center' },
  bar: { marginHorizontal: 30 },
  heard: { position: 'absolute', top: 0, bottom: 0, start: 0, overflow: 'hidden' },
  controls: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    paddingHorizontal: 20,
  },
  side: { flex: 1 },
  atEnd: { alignItems: 'flex-end' },
  time: { ...leftToRight, color: Theme.AUDIO_CONTROL_COLOR },
  skip: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  skipText: { position: 'absolute', color: Theme.WHITE },
  play: {
    width: 60,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 30,
    backgroundColor: Theme.AUDIO_PLAY_BUTTON_BACKGROUND,
  },
  speed: {
    minWidth: 56,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderWidth: 1,
    borderRadius: 6,
    borderColor: Theme.AUDIO_SPEED_COLOR,
  },
  speedText: { ...leftToRight, color: Theme.AUDIO_CONTROL_COLOR },
});
