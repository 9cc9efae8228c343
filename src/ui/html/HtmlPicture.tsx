import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../AppText';
import { pictureLabel } from '../icons/pictureLabel';
import { MediaFailure } from '../MediaFailure';
import { CachedImage } from '../pictures/CachedImage';
import { Touchable } from '../Touchable';
import type { HtmlPictureData } from './blocks';

interface HtmlPictureProps {
  picture: HtmlPictureData;
  onLinkPress: (url: string) => void;
  /** Puts white behind the picture. */
  hasPaper?: boolean;
}

const UNKNOWN_RATIO = 16 / 9;
/** A picture at most ten times as high as wide: whoever reads on can scroll past it. */
const MIN_RATIO = 1 / 10;
/** The least size that a failed picture needs to show a retry button. Icons are smaller. */
const ROOM = { width: 120, height: 80 };

/** A picture at its own size, or as wide as there is room. */
export function HtmlPicture({ picture, onLinkPress, hasPaper }: HtmlPictureProps) {
  const { src, alt, width, height, href } = picture;
  const [natural, setNatural] = useState<{ width: number; height: number } | null>(null);
  const [isBroken, setBroken] = useState(false);

  const { width: across, height: down } = natural ?? { width, height };
  const ratio = across && down ? Math.max(across / down, MIN_RATIO) : UNKNOWN_RATIO;
  const wanted = width ?? (height === undefined ? natural?.width : height * ratio);

  if (isBroken) {
    const { GREY, SILVER, TEXTCOLOR, WHITE } = CurrentTheme.Theme;
    if (wanted === undefined || (wanted >= ROOM.width && wanted / ratio >= ROOM.height)) {
      return (
        <View
          style={[
            styles.box,
            styles.broken,
            { width: wanted ?? '100%', borderColor: SILVER, backgroundColor: WHITE },
          ]}
        >
          <MediaFailure
            isInFlow
            text={alt || CurrentLanguage.Language.fileUpload.unableToLoadImage}
            onRetry={() => setBroken(false)}
            color={TEXTCOLOR}
          />
        </View>
      );
    }
    return alt && wanted > 1 ? (
      <AppText type={TextType.SNORMAL} style={{ color: GREY }}>
        {alt}
      </AppText>
    ) : null;
  }

  const image = (
    <>
      {hasPaper && natural && <View style={styles.paper} />}
      <CachedImage
        source={{ uri: src }}
        resizeMode="contain"
        onLoad={({ source }) => source.width > 0 && source.height > 0 && setNatural(source)}
        onError={() => setBroken(true)}
        style={[styles.picture, { aspectRatio: ratio }]}
        {...pictureLabel(alt)}
      />
    </>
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
  broken: { borderWidth: 1, borderRadius: 5 },
  picture: { width: '100%' },
  // A little smaller than the picture: otherwise, a photo would get a white edge.
  paper: { ...StyleSheet.absoluteFill, margin: 1, backgroundColor: 'white' },
});
