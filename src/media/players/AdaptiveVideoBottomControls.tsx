import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppImage } from '../../ui/pictures/AppImage';
import { StreamQualityControl } from './StreamQualityControl';
import { canChooseQuality, type StreamQuality } from './streamQuality';

interface AdaptiveVideoBottomControlsProps {
  videoUrl: string;
  quality: StreamQuality;
  restartVideo: () => void;
  setIsVideoPaused: (isPaused: boolean) => void;
  setVideoQuality: (quality: StreamQuality) => void;
}

const REACH = { top: 30, bottom: 20, left: 20, right: 20 };

/** The bar at the bottom of a playing video, with buttons to restart, choose the quality and pause. */
export function AdaptiveVideoBottomControls(props: AdaptiveVideoBottomControlsProps) {
  const { pause, reWatchClip } = CurrentLanguage.Language.video;
  const glyph = { fontIcon: true, size: 20, tintColor: CurrentTheme.Theme.WHITE, touchBounds: REACH };
  return (
    <View style={styles.bar}>
      <AppImage
        {...glyph}
        source={ImageAssets.replaySVG}
        onPress={props.restartVideo}
        accessibilityLabel={reWatchClip}
      />
      {canChooseQuality(props.videoUrl) && (
        <StreamQualityControl url={props.videoUrl} quality={props.quality} onChange={props.setVideoQuality} />
      )}
      <AppImage
        {...glyph}
        source={ImageAssets.pauseSVG}
        onPress={() => props.setIsVideoPaused(true)}
        accessibilityLabel={pause}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  bar: {
    position: 'absolute',
    bottom: 16,
    start: 0,
    end: 0,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
});
