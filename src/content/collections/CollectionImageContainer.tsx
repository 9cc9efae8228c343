import { useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readNumber } from '../../core/lib/readValues';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { readingColumn } from '../../ui/columns';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { AppImage } from '../../ui/pictures/AppImage';
import type { ContentCollection } from './ContentCollection';

interface CollectionImageContainerProps {
  collectionDetails: Partial<ContentCollection>;
  contentImages?: string[];
  /** Shows the collection's name and number of learners on top of the pictures. */
  showStats?: boolean;
  /** Uses the larger sizes of the collection's own screen. */
  fromDetail?: boolean;
}

const Picture = ({ uri, style }: { uri?: string; style: StyleProp<ViewStyle> }) => (
  <AppAnimatedImage
    uri={uri}
    thumbnail={ImageAssets.placeholderImage}
    containerStyle={[styles.picture, style]}
    pictureStyles={styles.image}
  />
);

const LINE = 20;
const BAND = 70;

function Band({ name, enrolledUsersCount }: Partial<ContentCollection>) {
  const [lines, setLines] = useState(1);
  const { WHITE } = CurrentTheme.Theme;
  return (
    <View style={[styles.band, { minHeight: lines > 1 ? lines * LINE + BAND : BAND }]}>
      <View style={styles.texts}>
        <AppText
          type={TextType.LBOLD}
          numberOfLines={4}
          accessibilityRole="header"
          headingLevel={1}
          onTextLayout={({ nativeEvent }) => setLines(nativeEvent.lines.length)}
          style={styles.name}
        >
          {name}
        </AppText>
        <View style={styles.learners}>
          <AppImage fontIcon renderOnlyIcon source={ImageAssets.people} size={20} tintColor={WHITE} />
          <AppText type={TextType.SNORMAL} style={styles.name}>
            {fillTerms(CurrentLanguage.Language.common.enrolledCount, { count: enrolledUsersCount ?? 0 })}
          </AppText>
        </View>
      </View>
    </View>
  );
}

/** Up to three pictures of the items in a collection. */
export function CollectionImageContainer(props: CollectionImageContainerProps) {
  const { collectionDetails, contentImages, showStats = false, fromDetail = false } = props;
  const count = Math.min(3, readNumber(collectionDetails.contentCount, 0));
  const [first, second, third] = count === 0 ? [] : (contentImages ?? []);
  return (
    <View style={[styles.row, fromDetail ? styles.large : styles.small]} testID="collection-image-container">
      <Picture uri={first} style={styles.main} />
      {count === 2 && <Picture uri={second} style={fromDetail ? styles.main : styles.half} />}
      {count === 3 && (
        <View style={[styles.column, fromDetail && styles.wideColumn]}>
          <Picture uri={second} style={styles.main} />
          <Picture uri={third} style={styles.main} />
        </View>
      )}
      {showStats && <Band {...collectionDetails} />}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', gap: 3, overflow: 'hidden' },
  small: { height: 100 },
  large: { height: 200 },
  picture: { width: 'auto', height: 'auto', borderRadius: 0, overflow: 'hidden' },
  image: { width: '100%', height: '100%', borderRadius: 0 },
  main: { flex: 1 },
  half: { width: 75 },
  column: { width: 50, gap: 3 },
  wideColumn: { width: 115 },
  band: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    end: 0,
    justifyContent: 'center',
    paddingVertical: 8,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  texts: { ...readingColumn, gap: 4, paddingHorizontal: 16 },
  name: { color: Theme.WHITE },
  learners: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
