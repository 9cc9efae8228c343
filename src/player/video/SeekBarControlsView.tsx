import { useRef, useState } from 'react';
import { View } from 'react-native';
import { minuteClock } from '../../core/dates/clockTexts';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AnimatedView } from '../../ui/AnimatedView';
import { AppText, TextType } from '../../ui/AppText';
import { SeekBar } from '../../ui/SeekBar';
import { SEEK_BAR } from './constants';
import { PlaybackIndicator } from './PlaybackIndicator';
import type { VideoActivity } from './VideoActivity';
import type { VideoPlayback } from './VideoPlayback';
import { VideoQuestionMarkerView } from './VideoQuestionMarkerView';

interface SeekBarControlsViewProps {
  playback: VideoPlayback;
  activityDetails: VideoActivity;
  /** Called when the learner starts or stops dragging the seek bar. */
  onSeekBarGrabbed: (isHeld: boolean) => void;
}

const WHOLE = [{ start: 0, end: 100 }];
const LABEL = 56;

/** The seek bar: it shows the position, the watched parts and the questions, and can be dragged. */
export function SeekBarControlsView(props: SeekBarControlsViewProps) {
  const { playback, activityDetails, onSeekBarGrabbed } = props;
  const { currentTime, seekTime, totalDuration, bufferedDuration, ...state } = playback.use();
  const [draggedTo, setDraggedTo] = useState<number | null>(null);
  const finger = useRef<number | null>(null);
  const isHeld = useRef(false);
  const position = Math.min(draggedTo ?? seekTime ?? currentTime, totalDuration);

  const hold = () => {
    isHeld.current = true;
    onSeekBarGrabbed(true);
  };
  const move = (target: number) => {
    // Without a finger on the bar, the change comes from the keyboard: jump there at once.
    if (!isHeld.current) return playback.onSeekBarSeeked([target]);
    finger.current = target;
    setDraggedTo(target);
  };
  const letGo = () => {
    const target = finger.current;
    isHeld.current = false;
    finger.current = null;
    setDraggedTo(null);
    onSeekBarGrabbed(false);
    if (target !== null) playback.onSeekBarSeeked([target]);
  };

  const usage = playback.usageAnalyticsModel;
  const partOf = (time: number) =>
    `${totalDuration > 0 ? Math.min(100, (100 * time) / totalDuration) : 0}%` as const;
  const renderTrack = (part: number, width: number) => (
    <View style={styles.track}>
      <View style={[styles.line, styles.buffered, { width: partOf(bufferedDuration) }]} />
      <View style={[styles.line, styles.played, { width: partOf(position) }]} />
      {activityDetails.isComplete ? (
        <PlaybackIndicator playbackData={WHOLE} playbackDuration={100} />
      ) : (
        <PlaybackIndicator
          playbackData={usage.getPlaybackAnalytics()}
          playbackDuration={usage.getPlaybackDuration()}
        />
      )}
      <VideoQuestionMarkerView
        activityDetails={activityDetails}
        submittedCorrectAnswerQuestionIds={state.submittedCorrectAnswerQuestionIds}
        totalDuration={totalDuration}
        trackWidth={width}
      />
      <View style={[styles.thumb, { start: part * width - SEEK_BAR.THUMB_SIZE / 2 }]} />
      {draggedTo !== null && (
        <AnimatedView
          animation="fadeIn"
          duration={SEEK_BAR.VIDEO_DURATION_AUTO_HIDE}
          style={[styles.label, { start: part * width - LABEL / 2 }]}
        >
          <AppText type={TextType.SBOLD} style={styles.time}>
            {minuteClock(draggedTo)}
          </AppText>
        </AnimatedView>
      )}
    </View>
  );
  return (
    <View style={styles.bar}>
      <SeekBar
        value={position}
        maximum={totalDuration}
        onHold={hold}
        onChange={move}
        onLetGo={letGo}
        accessibilityLabel={CurrentLanguage.Language.video.position}
        valueText={`${minuteClock(position)} / ${minuteClock(totalDuration)}`}
        renderTrack={renderTrack}
      />
      <View style={styles.times}>
        <AppText type={TextType.SMEDIUM} style={styles.time} testID="video-time">
          {minuteClock(position)}
        </AppText>
        <AppText type={TextType.SMEDIUM} style={styles.time}>
          {minuteClock(totalDuration)}
        </AppText>
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;
const { TRACK_HEIGHT, BORDER_RADIUS, THUMB_SIZE, MARGIN_HORIZONTAL } = SEEK_BAR;
const white = (alpha: number) => ColorHelper(Theme.WHITE).alpha(alpha).css();

const styles = AppStyleSheet.create({
  bar: { marginHorizontal: MARGIN_HORIZONTAL },
  track: { height: TRACK_HEIGHT, borderRadius: BORDER_RADIUS, backgroundColor: white(0.3) },
  line: { position: 'absolute', start: 0, height: TRACK_HEIGHT, borderRadius: BORDER_RADIUS },
  buffered: { backgroundColor: white(0.35) },
  played: { backgroundColor: Theme.WHITE },
  thumb: {
    position: 'absolute',
    top: (TRACK_HEIGHT - THUMB_SIZE) / 2,
    width: THUMB_SIZE,
    height: THUMB_SIZE,
    borderRadius: THUMB_SIZE / 2,
    backgroundColor: Theme.WHITE,
  },
  label: {
    position: 'absolute',
    bottom: THUMB_SIZE + 20,
    width: LABEL,
    paddingVertical: 4,
    alignItems: 'center',
    borderRadius: 6,
    backgroundColor: ColorHelper(Theme.BLACK).alpha(0.8).css(),
  },
  times: { flexDirection: 'row', justifyContent: 'space-between', marginTop: -6 },
  time: { color: Theme.WHITE },
});
