import { Image, type ImageContentFit, type ImageProps } from 'expo-image';
import {
  type ImageSourcePropType,
  type ImageStyle,
  Image as PlatformImage,
  type StyleProp,
  StyleSheet,
} from 'react-native';

const fits: Record<string, ImageContentFit> = {
  cover: 'cover',
  contain: 'contain',
  stretch: 'fill',
  center: 'scale-down',
};

export type PictureSource = ImageSourcePropType | string | null | undefined;

export interface CachedImageProps extends Omit<ImageProps, 'source' | 'style' | 'contentFit' | 'resizeMode'> {
  source: PictureSource;
  style?: StyleProp<ImageStyle>;
  resizeMode?: string;
}

const SIZES = ['width', 'height', 'flex', 'aspectRatio', 'position'] as const;

/** The size of a picture that ships with the app. `Image` does not read it by itself. */
function ownSize(source: PictureSource) {
  const picture = typeof source === 'number' ? PlatformImage.resolveAssetSource(source) : source;
  if (typeof picture !== 'object' || picture === null || !('width' in picture)) return undefined;
  return { width: picture.width, height: picture.height };
}

/** A picture from the image cache, which takes the same styles as React Native's own `Image`. */
export function CachedImage({ source, style, resizeMode, tintColor, ...rest }: CachedImageProps) {
  const { resizeMode: mode, tintColor: tint, ...box } = StyleSheet.flatten(style) ?? {};
  const size = SIZES.some((key) => box[key] !== undefined) ? undefined : ownSize(source);
  return (
    <Image
      source={source as ImageProps['source']}
      contentFit={fits[resizeMode ?? mode ?? 'cover']}
      tintColor={tintColor ?? (tint as string)}
      style={[size, box] as ImageProps['style']}
      {...rest}
    />
  );
}
