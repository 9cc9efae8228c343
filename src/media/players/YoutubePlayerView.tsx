import { type Ref, useEffect, useRef, useState } from 'react';
import { PixelRatio, StyleSheet, useWindowDimensions, View } from 'react-native';
import { logFailure } from '../../models/logFailure';
import { buildSettings } from '../../platform/buildSettings';
import { takeTurn } from '../../platform/playTurns';
import { YoutubePlayer, type YoutubePlayerHandle } from '../../platform/youtubePlayer';
import { OrientationHelper } from '../../ui/OrientationHelper';
import { useInView } from '../../ui/useInView';
import { YouTubeThumbnailView } from './YouTubeThumbnailView';
import { YoutubeRestrictedView } from './YoutubeRestrictedView';

export interface YoutubePlayerViewProps {
  videoId: string;
  /** Called with each state of the player: "unstarted", "buffering", "playing", "paused", "ended" … */
  onChangeState?: (state: string) => void;
  /** Called if YouTube does not show this video, and will not later either. */
  onUnavailable?: () => void;
  /** Set where YouTube can't be reached: a notice takes the player's place. */
  isAccessRestricted?: boolean;
  playerRef?: Ref<YoutubePlayerHandle>;
  playVideo?: boolean;
  /** The player's greatest height, where it shares the screen with other content. */
  room?: number;
}

const RATIO = 16 / 9;
const { PORTRAIT } = OrientationHelper.OrientationStates;

/** Turns the phone back to portrait: after a video in full screen it would otherwise stay in landscape. */
function useTurnBack() {
  const endLock = useRef<() => void>(undefined);
  useEffect(() => () => endLock.current?.(), []);
  return () =>
    OrientationHelper.getOrientation(({ orientation }) => {
      if (orientation !== PORTRAIT) endLock.current = OrientationHelper.holdOrientation(PORTRAIT);
    });
}

function Player({ videoId, playerRef, playVideo = true, room, ...tell }: YoutubePlayerViewProps) {
  const [hasStarted, setHasStarted] = useState(false);
  /** "lost" once something else has begun: the video then stays paused until somebody starts it again. */
  const [turn, setTurn] = useState<'none' | 'own' | 'lost'>('none');
  const isInView = useInView();
  const isHeard = isInView && turn === 'own';
  useEffect(() => (isHeard ? takeTurn(() => setTurn('lost')) : undefined), [isHeard]);
  useEffect(() => {
    if (!playVideo) setTurn((held) => (held === 'lost' ? 'none' : held));
  }, [playVideo]);
  const { width, height } = useWindowDimensions();
  const turnBack = useTurnBack();
  const handleState = (state: string) => {
    if (state === 'playing') setTurn('own');
    if (state === 'paused' || state === 'ended') setTurn((held) => (held === 'own' ? 'none' : held));
    tell.onChangeState?.(state);
    // Don't turn a screen that covers the video: it follows the way the phone is held.
    if (state === 'paused' && isInView) turnBack();
    if (state === 'unstarted' || state === 'playing') setHasStarted(true);
  };
  return (
    <View style={styles.player}>
      <YoutubePlayer
        ref={playerRef}
        videoId={videoId}
        play={playVideo && turn !== 'lost'}
        // On a phone in landscape, a player as wide as the screen would be higher than the screen.
        height={PixelRatio.roundToNearestPixel(Math.min(width / RATIO, room ?? height))}
        onChangeState={handleState}
        onUnavailable={() => {
          // The still picture would cover YouTube's explanation.
          setHasStarted(true);
          logFailure('YouTube player', 'YouTube does not show this video');
          tell.onUnavailable?.();
        }}
      />
      {!hasStarted && <YouTubeThumbnailView videoId={videoId} containerStyle={styles.still} />}
    </View>
  );
}

/** Plays a YouTube video. Its still picture covers the player until that has loaded. */
export function YoutubePlayerView(props: YoutubePlayerViewProps) {
  return props.isAccessRestricted || !buildSettings.YOUTUBE_URL ? (
    <YoutubeRestrictedView />
  ) : (
    <Player {...props} />
  );
}

const styles = StyleSheet.create({
  player: { width: '100%' },
  // Let taps through to the player below.
  still: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
