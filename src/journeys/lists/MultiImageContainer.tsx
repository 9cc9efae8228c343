import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { CARD_RADIUS } from '../../ui/raisedCard';

/** Four pictures of what is in a journey. */
export const MultiImageContainer = ({ images = [] }: { images?: (string | null | undefined)[] }) => (
  <View style={styles.grid}>
    {[0, 1, 2, 3].map((index) => (
      <CachedImage
        key={index}
        source={images?.[index] ? { uri: images[index] } : ImageAssets.journeyPlaceholderImage}
        style={styles.cell}
      />
    ))}
  </View>
);

const styles = AppStyleSheet.create({
  grid: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    borderRadius: CARD_RADIUS,
    overflow: 'hidden',
    backgroundColor: CurrentTheme.Theme.GREY2,
  },
  cell: { width: '50%', height: '50%', resizeMode: 'cover' },
});
