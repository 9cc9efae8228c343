import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { VideoView, type VideoViewHandle, VideoViewResizeModes } from '../../../media/players/VideoView';
import { READING_WIDTH } from '../../../ui/columns';
import type { FlashcardPageItem } from '../deck/FlashcardPageItem';

interface FlashcardVideoItemViewProps {
  pageItem: FlashcardPageItem;
  /** A higher video is shrunk to this height. Upright videos ignore it and fill the card. */
  maxHeight?: number;
  /** The height of the card. A long text beside an upright video would otherwise leave it no room. */
  cardHeight?: number;
  /** The video stops when this becomes false. Only the learner can start it. */
  isVideoPlaying: boolean;
  onVideoProgress: (pageItemId: number) => void;
}

const WIDE = 16 / 9;

export function FlashcardVideoItemView(props: FlashcardVideoItemViewProps) {
  const { pageItem, maxHeight, cardHeight, isVideoPlaying, onVideoProgress } = props;
  const player = useRef<VideoViewHandle>(null);
  useEffect(() => {
    if (!isVideoPlaying) player.current?.stopPlaying();
  }, [isVideoPlaying]);
  const video = (
    <VideoView
      ref={player}
      url={pageItem.videoUrl}
      resizeMode={VideoViewResizeModes.CONTAIN}
      onVideoPlayPauseStateChange={(isStopped) => {
        if (!isStopped) onVideoProgress(pageItem.pageItemId);
      }}
    />
  );
  if (pageItem.isVertical()) return <View style={[styles.upright, { minHeight: cardHeight }]}>{video}</View>;
  return (
    // Phones take a view's height from its proportions before they limit its width: so the limit is on this
    // outer view.
    <View
      style={[styles.place, maxHeight ? { maxWidth: Math.min(maxHeight * WIDE, READING_WIDTH) } : undefined]}
    >
      <View style={styles.wide}>{video}</View>
    </View>
  );
}

const styles = AppStyleSheet.create({
  place: { alignSelf: 'center', width: '100%', marginVertical: 5 },
  wide: { width: '100%', aspectRatio: WIDE },
  upright: { width: '100%', flexGrow: 1 },
});
