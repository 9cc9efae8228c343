import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { windowSize } from '../../core/device/windowSize';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { urlPart } from '../../core/lib/urlPart';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { buildSettings } from '../../platform/buildSettings';
import { AppImage } from '../../ui/pictures/AppImage';
import { CachedImage, type CachedImageProps } from '../../ui/pictures/CachedImage';
import { Touchable } from '../../ui/Touchable';

export const DEFAULT_WIDTH = windowSize.width;

/** YouTube's file names for the sizes of a video's still picture. */
export const TYPES = {
  default: 'default',
  high: 'hqdefault',
  medium: 'mqdefault',
  standard: 'sddefault',
  maximum: 'maxresdefault',
} as const;

interface YouTubeThumbnailViewProps extends Omit<CachedImageProps, 'source' | 'style'> {
  videoId: string;
  type?: keyof typeof TYPES;
  onPress?: (videoId: string) => void;
  containerStyle?: StyleProp<ViewStyle>;
  /** Style of the picture. Without it, the picture fills the whole area. */
  style?: StyleProp<ImageStyle>;
}

const addressOf = (videoId: string, type: keyof typeof TYPES) =>
  `${buildSettings.YOUTUBE_IMAGES_URL.replace(/\/$/, '')}/vi/${urlPart(videoId)}/${TYPES[type]}.jpg`;

/** A YouTube video's still picture with a play icon. */
export function YouTubeThumbnailView(props: YouTubeThumbnailViewProps) {
  const { videoId, type = 'high', onPress, containerStyle, style = StyleSheet.absoluteFill, ...rest } = props;
  if (!videoId) return null;
  return (
    <Touchable
      noFeedback
      disabled={!onPress}
      onPress={() => onPress?.(videoId)}
      accessibilityLabel={CurrentLanguage.Language.coach.playVideoWithSize}
      style={containerStyle}
    >
      <CachedImage {...rest} source={{ uri: addressOf(videoId, type) }} style={style} />
      <View style={styles.veil}>
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.videoPlay}
          size={45}
          tintColor={CurrentTheme.Theme.WHITE}
        />
      </View>
    </Touchable>
  );
}

const styles = AppStyleSheet.create({
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ColorHelper(CurrentTheme.Theme.BLACK).alpha(0.5).css(),
  },
});
