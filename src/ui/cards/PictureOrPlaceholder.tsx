import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AnimatedImage, type AnimatedImageProps } from '../pictures/AnimatedImage';
import { CachedImage } from '../pictures/CachedImage';

interface PictureOrPlaceholderProps
  extends Pick<AnimatedImageProps, 'resizeMode' | 'style' | 'containerStyle'> {
  url: string | null | undefined;
}

/** The picture of a card, on white. */
export const PictureOrPlaceholder = ({ url, ...look }: PictureOrPlaceholderProps) =>
  url ? (
    <AnimatedImage
      source={{ uri: url }}
      thumbnail={ImageAssets.placeholderImage}
      backgroundColor={CurrentTheme.Theme.WHITE}
      {...look}
    />
  ) : (
    <CachedImage source={ImageAssets.placeholderImage} style={look.style} />
  );
