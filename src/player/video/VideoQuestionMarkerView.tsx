import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppImage } from '../../ui/pictures/AppImage';
import { SEEK_BAR } from './constants';
import type { VideoActivity } from './VideoActivity';

interface VideoQuestionMarkerViewProps {
  activityDetails: VideoActivity;
  submittedCorrectAnswerQuestionIds: number[];
  /** In seconds. */
  totalDuration: number;
  trackWidth: number;
}

const MARKER = 24;

/** Marks the questions on the seek bar. Answered ones are filled. */
export function VideoQuestionMarkerView(props: VideoQuestionMarkerViewProps) {
  const { activityDetails, submittedCorrectAnswerQuestionIds, totalDuration, trackWidth } = props;
  const mapTimeSecToDisplayQuestionToSeekBar = (cue: number) =>
    (cue / 1000 / totalDuration) * trackWidth - MARKER / 2;
  if (totalDuration <= 0) return null;
  return activityDetails.interactiveQuestions.map(({ questionId, timeToProjectQuestion }, index) => {
    const isAnswered = submittedCorrectAnswerQuestionIds.includes(questionId);
    return (
      <View
        key={questionId}
        style={[
          styles.marker,
          {
            start: mapTimeSecToDisplayQuestionToSeekBar(timeToProjectQuestion),
            zIndex: isAnswered ? 1 : index + 1,
          },
        ]}
      >
        <AppImage
          fontIcon
          renderOnlyIcon
          source={isAnswered ? ImageAssets.questionMarkerFill : ImageAssets.questionMarker}
          size={MARKER}
          tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
        />
      </View>
    );
  });
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  marker: {
    position: 'absolute',
    bottom: SEEK_BAR.TRACK_HEIGHT + 6,
    width: MARKER,
    height: MARKER,
    borderRadius: MARKER / 2,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW2,
    shadowOffset: { width: 0, height: 1 },
    shadowRadius: 4,
    shadowOpacity: 1,
    elevation: 3,
  },
});
