import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { VideoView, type VideoViewHandle, VideoViewResizeModes } from '../../../media/players/VideoView';
import type { FlashcardPageItem } from '../deck/FlashcardPageItem';

interface FlashcardVideoItemViewProps {
  pageItem: FlashcardPageItem;
  /** A higher video is shrunk to this height. Upright videos ignore it and fill the card. */
  maxHeight?: number;
  /** The video stops when this becomes false. Only the learner can start it. */
  isVideoPlaying: boolean;
  onVideoProgress: (pageItemId: number) => void;
}

const WIDE = 16 / 9;

export function FlashcardVideoItemView(props: FlashcardVideoItemViewProps) {
  const { pageItem, maxHeight, isVideoPlaying, onVideoProgress } = props;
  const player = useRef<VideoViewHandle>(null);
  useEffect(() => {
    if (!isVideoPlaying) player.current?.stopPlaying();
  }, [isVideoPlaying]);
  const narrowed = maxHeight ? { maxWidth: maxHeight * WIDE } : undefined;
  return (
    <View style={pageItem.isVertical() ? styles.upright : [styles.wide, narrowed]}>
      <VideoView
        ref={player}
        url={pageItem.videoUrl}
        resizeMode={VideoViewResizeModes.CONTAIN}
        onVideoPlayPauseStateChange={(isStopped) => {
          if (!isStopped) onVideoProgress(pageItem.pageItemId);
        }}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  wide: { alignSelf: 'center', width: '100%', aspectRatio: WIDE, marginVertical: 5 },
  upright: { width: '100%', flexGrow: 1, flexBasis: '100%' },
});
