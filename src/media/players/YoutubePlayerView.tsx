import { type Ref, useState } from 'react';
import { PixelRatio, StyleSheet, useWindowDimensions, View } from 'react-native';
import { buildSettings } from '../../platform/buildSettings';
import { YoutubePlayer, type YoutubePlayerHandle } from '../../platform/youtubePlayer';
import { OrientationHelper } from '../../ui/OrientationHelper';
import { YouTubeThumbnailView } from './YouTubeThumbnailView';
import { YoutubeRestrictedView } from './YoutubeRestrictedView';

export interface YoutubePlayerViewProps {
  videoId: string;
  /** Gets every state of the player: "unstarted", "buffering", "playing", "paused", "ended" … */
  onChangeState?: (state: string) => void;
  /** The site can't be reached: says so in place of the player. */
  isAccessRestricted?: boolean;
  playerRef?: Ref<YoutubePlayerHandle>;
  playVideo?: boolean;
  /** How high it may be where something else stands on the screen, too. */
  room?: number;
}

const RATIO = 16 / 9;
const { PORTRAIT } = OrientationHelper.OrientationStates;

/** Ended in full screen, a film would leave the phone's screen on its side. */
const turnBack = () =>
  OrientationHelper.getOrientation(({ orientation }) => {
    if (orientation !== PORTRAIT) OrientationHelper.lockToOrientation(PORTRAIT);
  });

function Player({ videoId, onChangeState, playerRef, playVideo = true, room }: YoutubePlayerViewProps) {
  const [hasStarted, setHasStarted] = useState(false);
  const { width, height } = useWindowDimensions();
  const handleState = (state: string) => {
    onChangeState?.(state);
    if (state === 'paused') turnBack();
    if (state === 'unstarted' || state === 'playing') setHasStarted(true);
  };
  return (
    <View style={styles.player}>
      <YoutubePlayer
        ref={playerRef}
        videoId={videoId}
        play={playVideo}
        // On its side, a phone is lower than its width would have it: the controls must stay in reach.
        height={PixelRatio.roundToNearestPixel(Math.min(width / RATIO, room ?? height))}
        onChangeState={handleState}
      />
      {!hasStarted && <YouTubeThumbnailView videoId={videoId} containerStyle={styles.still} />}
    </View>
  );
}

/** A YouTube video behind its still picture, which goes once the player is there. */
export function YoutubePlayerView(props: YoutubePlayerViewProps) {
  return props.isAccessRestricted || !buildSettings.YOUTUBE_URL ? (
    <YoutubeRestrictedView />
  ) : (
    <Player {...props} />
  );
}

const styles = StyleSheet.create({
  player: { width: '100%' },
  // Taps are for the player below.
  still: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
