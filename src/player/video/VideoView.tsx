import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { PlayerVideo } from '../../media/players/PlayerVideo';
import type { StreamQuality } from '../../media/players/streamQuality';
import type { VideoHandle } from '../../platform/video';
import { CachedImage } from '../../ui/pictures/CachedImage';
import type { VideoActivity } from './VideoActivity';
import type { VideoPlayback } from './VideoPlayback';

interface VideoViewProps {
  playback: VideoPlayback;
  activityDetails: VideoActivity;
  isPlaying: boolean;
  rate: number;
  quality: StreamQuality;
}

const PROGRESS_INTERVAL = 500;
/** In seconds. */
const BUFFER = { ahead: 25, toPlay: 2.5 };

/** The video's picture, or a background for audio files. */
export const VideoView = memo(function VideoView(props: VideoViewProps) {
  const { playback, activityDetails } = props;
  const [page] = activityDetails.convertedPagesInfo;
  // `previewUrl` has the form "file&cookie".
  const cookie = String(page?.previewUrl ?? '').split('&')[1];
  return (
    <>
      {playback.isAudio && (
        <CachedImage
          source={ImageAssets.audioBackground}
          resizeMode="cover"
          style={StyleSheet.absoluteFill}
        />
      )}
      <PlayerVideo
        ref={(video: VideoHandle | null) => {
          playback.videoPlayer.current = video;
        }}
        url={page?.pageUrl ?? ''}
        headers={cookie ? { Cookie: cookie } : undefined}
        poster={page?.thumbnailUrl || undefined}
        quality={props.quality}
        rate={props.rate}
        isPlaying={props.isPlaying}
        playsInBackground={playback.playsInBackground}
        title={activityDetails.activityName}
        progressInterval={PROGRESS_INTERVAL}
        buffer={BUFFER}
        onLoad={playback.onLoad}
        onProgress={playback.onProgress}
        onSeeked={playback.onVideoSeekComplete}
        onBuffer={playback.onBuffer}
        onInterrupted={playback.onAudioBecomingNoisy}
        onPlayRequest={playback.onPlayRequest}
        onEnd={playback.onEnd}
        onError={playback.onError}
        style={styles.picture}
      />
    </>
  );
});

const styles = AppStyleSheet.create({
  picture: { ...StyleSheet.absoluteFill },
});
