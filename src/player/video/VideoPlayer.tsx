import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { StreamQuality } from '../../media/players/streamQuality';
import type { PlaybackSpeed } from './playbackSpeeds';
import type { Controls } from './useControls';
import { useFullScreen } from './useFullScreen';
import type { VideoActivity } from './VideoActivity';
import { VideoOverlayQuizQuestion } from './VideoOverlayQuizQuestion';
import { VideoOverlayView } from './VideoOverlayView';
import type { VideoPlayback } from './VideoPlayback';
import { VideoView } from './VideoView';
import { VideoWaterMarkVideo } from './VideoWaterMarkVideo';

interface VideoPlayerProps {
  playback: VideoPlayback;
  activityDetails: VideoActivity;
  selectedPlaybackSpeed: PlaybackSpeed;
  selectedVideoQuality: StreamQuality;
  controls: Controls;
}

/** A video with the learner's name, the controls and the questions above it. */
export function VideoPlayer({ playback, activityDetails, controls, ...props }: VideoPlayerProps) {
  const { videoActivityKey, isVideoLoaded } = playback.useOnly(
    'videoActivityKey',
    'isVideoLoaded',
    'paused',
    'questionIdToShow',
  );
  const { isFullScreen, change } = useFullScreen(playback);

  const question = playback.questionToShow;
  return (
    <View style={styles.frame}>
      <VideoView
        key={videoActivityKey}
        playback={playback}
        activityDetails={activityDetails}
        isPlaying={playback.isPlaying}
        rate={props.selectedPlaybackSpeed.rate}
        quality={props.selectedVideoQuality}
      />
      {isVideoLoaded && !playback.isAudio && <VideoWaterMarkVideo />}
      <VideoOverlayView
        playback={playback}
        activityDetails={activityDetails}
        controls={controls}
        isFullScreen={isFullScreen}
        onFullScreenChange={change}
      />
      {question && (
        <VideoOverlayQuizQuestion
          key={question.questionId}
          interactiveQuestion={question}
          submitAnswerRemotely={playback.onSubmitInteractiveQuestionAnswer}
          reWatchClip={playback.onReWatchClipFromPreviousCuePoint}
          closeQuestion={playback.onCloseInteractiveQuestion}
        />
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  frame: { flex: 1, overflow: 'hidden', backgroundColor: CurrentTheme.Theme.BLACK },
});
