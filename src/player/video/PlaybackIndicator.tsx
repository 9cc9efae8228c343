import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { Segment } from './ActivityPlaybackUsageAnalyticsModel';
import { SEEK_BAR } from './constants';

interface PlaybackIndicatorProps {
  /** Sorted by their start, without overlaps. */
  playbackData?: Segment[];
  /** In the same unit as the segments. */
  playbackDuration: number;
}

/** Marks the watched parts on the seek bar. */
export function PlaybackIndicator({ playbackData = [], playbackDuration }: PlaybackIndicatorProps) {
  const getAsPercentageOfPlaybackDuration = (length: number) =>
    `${(playbackDuration > 0 ? (100 * length) / playbackDuration : 0).toFixed(2)}%` as const;
  return (
    <View style={styles.row}>
      {playbackData.map(({ start, end }, index) => (
        <View
          key={start}
          style={[
            styles.watched,
            {
              marginStart: getAsPercentageOfPlaybackDuration(start - (playbackData[index - 1]?.end ?? 0)),
              width: getAsPercentageOfPlaybackDuration(end - start),
            },
          ]}
        />
      ))}
    </View>
  );
}

const styles = AppStyleSheet.create({
  row: {
    position: 'absolute',
    start: 0,
    end: 0,
    flexDirection: 'row',
    height: SEEK_BAR.TRACK_HEIGHT,
    borderRadius: SEEK_BAR.BORDER_RADIUS,
    overflow: 'hidden',
  },
  watched: { height: SEEK_BAR.TRACK_HEIGHT, backgroundColor: CurrentTheme.Theme.SUCCESS },
});
