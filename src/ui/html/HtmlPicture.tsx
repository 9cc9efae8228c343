import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../AppText';
import { pictureLabel } from '../icons/pictureLabel';
import { CachedImage } from '../pictures/CachedImage';
import { Touchable } from '../Touchable';
import type { HtmlPictureData } from './blocks';

interface HtmlPictureProps {
  picture: HtmlPictureData;
  onLinkPress: (url: string) => void;
}

const UNKNOWN_RATIO = 16 / 9;

/** A picture at its own size, or as wide as there is room; its alternative text when it cannot be loaded. */
export function HtmlPicture({ picture, onLinkPress }: HtmlPictureProps) {
  const { src, alt, width, height, href } = picture;
  const [natural, setNatural] = useState<{ width: number; height: number } | null>(null);
  const [isBroken, setBroken] = useState(false);

  if (isBroken) {
    return alt ? (
      <AppText type={TextType.SNORMAL} style={{ color: CurrentTheme.Theme.GREY }}>
        {alt}
      </AppText>
    ) : null;
  }

  const ratio = natural ? natural.width / natural.height : width && height ? width / height : UNKNOWN_RATIO;
  const wanted = width ?? (height ? height * ratio : natural?.width);
  const image = (
    <CachedImage
      source={{ uri: src }}
      resizeMode="contain"
      onLoad={({ source }) => source.width > 0 && source.height > 0 && setNatural(source)}
      onError={() => setBroken(true)}
      style={[styles.picture, { aspectRatio: ratio }]}
      {...pictureLabel(alt)}
    />
  );
  const box = [styles.box, { width: wanted ?? ('100%' as const) }];
  if (!href) return <View style={box}>{image}</View>;
  return (
    <Touchable
      accessibilityRole="link"
      accessibilityLabel={alt || href}
      onPress={() => onLinkPress(href)}
      style={box}
    >
      {image}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  box: { maxWidth: '100%' },
  picture: { width: '100%' },
});
