import { useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { VideoHandle } from '../../platform/video';
import { MediaFailure } from '../../ui/MediaFailure';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { AdaptiveVideoBottomControls } from './AdaptiveVideoBottomControls';
import { AnimatedLoaderView } from './AnimatedLoaderView';
import { LISTED_BUFFER, PlayerVideo } from './PlayerVideo';
import { AUTO_QUALITY, type StreamQuality } from './streamQuality';
import { ViewPort } from './ViewPort';

interface AdaptiveVideoProps {
  videoUrl: string;
  /** A tap on the paused video calls `onPress` instead of playing it. */
  enableOnPressThumbnail: boolean;
  onPress?: () => void;
  onLongPress?: () => void;
  autoPlay?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

/** A video inside a page. It pauses when it is scrolled out of view. */
export function AdaptiveVideo(props: AdaptiveVideoProps) {
  const { videoUrl, enableOnPressThumbnail, onPress, autoPlay = false, containerStyle } = props;
  const [isPaused, setIsPaused] = useState(true);
  const [isLoading, setIsLoading] = useState(true);
  const [hasFailed, setHasFailed] = useState(false);
  const [quality, setQuality] = useState<StreamQuality>(AUTO_QUALITY);
  const [attempt, setAttempt] = useState(0);
  const picture = useRef<VideoHandle>(null);

  const handleLoad = () => {
    if (!autoPlay) picture.current?.seek(0);
    setIsLoading(false);
    setIsPaused(!autoPlay);
  };
  const handlePress = () => {
    if (enableOnPressThumbnail && isPaused) onPress?.();
    else setIsPaused(!isPaused);
  };
  const retry = () => {
    setHasFailed(false);
    setIsLoading(true);
    setAttempt(attempt + 1);
  };

  const { coach, video } = CurrentLanguage.Language;
  const isReady = !isLoading && !hasFailed;
  return (
    <ViewPort style={[styles.box, containerStyle]} onChange={(inView) => !inView && setIsPaused(true)}>
      <PlayerVideo
        key={attempt}
        ref={picture}
        url={videoUrl}
        quality={quality}
        isPlaying={!isPaused}
        buffer={autoPlay ? undefined : LISTED_BUFFER}
        style={StyleSheet.absoluteFill}
        onLoadStart={() => setIsLoading(true)}
        onLoad={handleLoad}
        onEnd={() => {
          setIsPaused(true);
          // Rewind: otherwise, the next press would resume at the end on phones.
          picture.current?.seek(0);
        }}
        onInterrupted={() => setIsPaused(true)}
        onError={() => {
          setIsLoading(false);
          setIsPaused(true);
          setHasFailed(true);
        }}
      />
      <Touchable
        noFeedback
        style={styles.cover}
        onPress={handlePress}
        onLongPress={props.onLongPress}
        disabled={!isReady}
        accessibilityLabel={isPaused ? coach.playVideoWithSize : video.pause}
      />
      <AnimatedLoaderView showLoader={isLoading} containerStyle={containerStyle} />
      {isReady && isPaused && (
        <View style={[styles.cover, styles.untouched]}>
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.videoPlay}
            size={28}
            tintColor={CurrentTheme.Theme.WHITE}
          />
        </View>
      )}
      {isReady && !isPaused && (
        <AdaptiveVideoBottomControls
          videoUrl={videoUrl}
          quality={quality}
          restartVideo={() => picture.current?.seek(0)}
          setIsVideoPaused={setIsPaused}
          setVideoQuality={setQuality}
        />
      )}
      {hasFailed && <MediaFailure text={video.unableToLoadVideo} onRetry={retry} />}
    </ViewPort>
  );
}

const styles = AppStyleSheet.create({
  box: {
    flex: 1,
    width: '100%',
    minWidth: 250,
    overflow: 'hidden',
    backgroundColor: CurrentTheme.Theme.BLACK,
  },
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  untouched: { pointerEvents: 'none' },
});
