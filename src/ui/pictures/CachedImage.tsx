import { Image, type ImageContentFit, type ImageLoadEventData, type ImageProps } from 'expo-image';
import { useRef } from 'react';
import {
  type ImageSourcePropType,
  type ImageStyle,
  Image as PlatformImage,
  type StyleProp,
  StyleSheet,
} from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { mediaAddress } from '../../platform/mediaAddress';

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

/** On iPhones, such an address crashes the app if nothing follows the scheme. The app needs none of them. */
// Seen with expo-image 58.0.
const HASH = /^(?:blur|thumb)hash:/i;

function phoneSource(source: PictureSource) {
  const address = (typeof source === 'string' ? source : (source as { uri?: string } | null)?.uri) ?? '';
  if (HASH.test(address)) return null;
  const uri = mediaAddress(address);
  if (uri === address) return source;
  return typeof source === 'string' ? uri : { ...(source as object), uri };
}

/** The size of a picture that ships with the app. `Image` does not read it by itself. */
function ownSize(source: PictureSource) {
  const picture = typeof source === 'number' ? PlatformImage.resolveAssetSource(source) : source;
  if (typeof picture !== 'object' || picture === null || !('width' in picture)) return undefined;
  return { width: picture.width, height: picture.height };
}

/** A picture from the image cache, which takes the same styles as React Native's own `Image`. */
export function CachedImage({ source, style, resizeMode, tintColor, onLoad, ...rest }: CachedImageProps) {
  const { resizeMode: mode, tintColor: tint, ...box } = StyleSheet.flatten(style) ?? {};
  const size = SIZES.some((key) => box[key] !== undefined) ? undefined : ownSize(source);
  const reported = useRef({ url: '', width: 0 });
  const report = (event: ImageLoadEventData) => {
    const { url, width } = event.source;
    // Android loads a picture again when its view changes its size, and reports the size to which it has
    // scaled the picture. A view that takes its proportions from it would never stop changing.
    const isKnown = url === reported.current.url && width <= reported.current.width;
    if (isKnown && PlatformHelper.isAndroidApp()) return;
    reported.current = { url, width };
    onLoad?.(event);
  };
  return (
    <Image
      source={phoneSource(source) as ImageProps['source']}
      contentFit={fits[resizeMode ?? mode ?? 'cover']}
      tintColor={tintColor ?? (tint as string)}
      style={[size, box] as ImageProps['style']}
      onLoad={report}
      {...rest}
    />
  );
}
