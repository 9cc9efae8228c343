import type { ImageStyle, StyleProp } from 'react-native';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { hasGlyph } from '../../ui/icons/GlyphIcon';
import { AppImage } from '../../ui/pictures/AppImage';

interface FileIconProps {
  /** A key of `ImageAssets`. Some are glyphs of the icon font, others pictures. */
  name: keyof typeof ImageAssets;
  size: number;
  color?: string;
  style?: StyleProp<ImageStyle>;
}

export function FileIcon({ name, size, color = CurrentTheme.Theme.PRIMARYCOLOR, style }: FileIconProps) {
  const isGlyph = hasGlyph(name);
  return (
    <AppImage
      renderOnlyIcon
      fontIcon={isGlyph}
      source={ImageAssets[name]}
      size={size}
      tintColor={color}
      pictureStyles={isGlyph ? style : [{ width: size, height: size, tintColor: color }, style]}
    />
  );
}
