import { memo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { buildSettings } from '../../platform/buildSettings';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { CARD_RADIUS, raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import { CollectionImageContainer } from './CollectionImageContainer';
import { ContentCollection } from './ContentCollection';

interface ContentCollectionItemProps {
  rowData: ContentCollection;
  /** The card is in a row; otherwise it fills its column. */
  horizontal?: boolean;
  onPress: () => void;
  showOnlyImage?: boolean;
}

const GO1 = 20_000;

function StatusTag({ status }: { status: number }) {
  const { common, contentCollection } = CurrentLanguage.Language;
  const { PROGRESS_GREEN, PROGRESS_BLUE } = CurrentTheme.Theme;
  const { COMPLETED, IN_PROGRESS } = ContentCollection.Status;
  if (status === COMPLETED)
    return <AppTag text={common.completedText} ctrStyle={{ backgroundColor: PROGRESS_GREEN }} />;
  if (status === IN_PROGRESS)
    return <AppTag text={contentCollection.startedText} ctrStyle={{ backgroundColor: PROGRESS_BLUE }} />;
  return null;
}

/** A card for a collection. */
export const ContentCollectionItem = memo(function ContentCollectionItem(props: ContentCollectionItemProps) {
  const { rowData, horizontal = false, onPress, showOnlyImage = false } = props;
  const { name, status, contentImages, enrolledUsersCount, metaData } = rowData;
  return (
    <Touchable
      rippleInForeground
      onPress={onPress}
      accessibilityLabel={name}
      style={[styles.card, horizontal && styles.inRow]}
      testID="touchable-container"
    >
      <View style={styles.pictures}>
        <CollectionImageContainer collectionDetails={rowData} contentImages={contentImages} />
      </View>
      {!showOnlyImage && (
        <View style={styles.details}>
          <AppText type={TextType.SEMIBOLD} numberOfLines={2} lineHeight={18} style={styles.name}>
            {name}
          </AppText>
          <StatusTag status={status} />
          <View style={styles.foot}>
            <AppImage
              fontIcon
              renderOnlyIcon
              source={ImageAssets.people}
              size={18}
              tintColor={CurrentTheme.Theme.TEXTCOLORTWO}
            />
            <AppText type={TextType.SNORMAL} style={styles.count}>
              {enrolledUsersCount}
            </AppText>
            {parseJson(metaData)?.moocPartnerId === GO1 && (
              <CachedImage source={{ uri: buildSettings.GO1_LOGO_URL }} style={styles.logo} />
            )}
          </View>
        </View>
      )}
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { height: 260 + 100 * (textScale() - 1), ...raisedCard },
  inRow: { width: 200 },
  pictures: {
    overflow: 'hidden',
    borderTopStartRadius: CARD_RADIUS,
    borderTopEndRadius: CARD_RADIUS,
  },
  details: { flex: 1, gap: 8, padding: 12 },
  name: { color: Theme.TEXTCOLOR },
  foot: { flex: 1, flexDirection: 'row', alignItems: 'flex-end', gap: 6 },
  count: { flex: 1, color: Theme.TEXTCOLORTWO },
  logo: { width: 40, height: 35, resizeMode: 'contain' },
});
