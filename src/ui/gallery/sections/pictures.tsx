import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { glyphNames } from '../../../core/theme/glyphNames';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { imageFiles } from '../../../core/theme/imageFiles';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { AppText, TextType } from '../../AppText';
import { drawnIcons } from '../../icons/drawnIcons';
import { AppImage } from '../../pictures/AppImage';
import { SVGView } from '../../pictures/SVGView';
import type { GallerySection } from '../GallerySection';

const SIZE = 72;

const Named = ({ name, children }: { name: string; children: ReactNode }) => (
  <View style={styles.cell}>
    <View style={styles.picture}>{children}</View>
    <AppText type={TextType.XXSNORMAL} numberOfLines={2} style={styles.name}>
      {name}
    </AppText>
  </View>
);

const Glyphs = () => (
  <View style={styles.grid}>
    {glyphNames.map((name) => (
      <Named key={name} name={name}>
        <AppImage fontIcon renderOnlyIcon source={name} size={28} />
      </Named>
    ))}
  </View>
);

// A grey background, since some pictures are white.
const ground = { backgroundColor: CurrentTheme.Theme.GREY12 };

const VectorPictures = () => (
  <View style={[styles.grid, ground]}>
    {Object.values(SvgAssets).map((name) => (
      <Named key={name} name={name}>
        <SVGView source={name} {...(!drawnIcons[name] && { width: SIZE, height: SIZE })} />
      </Named>
    ))}
  </View>
);

const Images = () => (
  <View style={[styles.grid, ground]}>
    {(Object.keys(imageFiles) as (keyof typeof imageFiles)[]).map((name) => (
      <Named key={name} name={name}>
        <AppImage renderOnlyIcon source={ImageAssets[name]} pictureStyles={styles.image} />
      </Named>
    ))}
  </View>
);

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  cell: { minWidth: SIZE, gap: 4 },
  picture: { minHeight: SIZE, alignItems: 'center', justifyContent: 'center' },
  name: { alignSelf: 'center', width: SIZE, textAlign: 'center' },
  image: { width: 64, height: 64, resizeMode: 'contain' },
});

export const glyphs: GallerySection = { title: 'Glyphs', Content: Glyphs };
export const vectorPictures: GallerySection = {
  title: 'Drawn icons and illustrations',
  Content: VectorPictures,
};
export const images: GallerySection = { title: 'Images', Content: Images };
