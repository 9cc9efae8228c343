import { View } from 'react-native';
import { DateHelper } from '../../core/dates/DateHelper';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { SvgAsset } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { AppSVG } from '../../ui/pictures/AppSVG';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import type { LearningContentCardProps } from './LearningContentCard';
import { OpeningMask } from './OpeningMask';
import { useOpening } from './useOpening';

const Figure = ({ icon, text }: { icon: SvgAsset; text?: string | number }) => (
  <View style={styles.figure}>
    <AppSVG source={icon} width={18} height={18} />
    {text !== undefined && <AppText type={TextType.XSNORMAL}>{text}</AppText>}
  </View>
);

/** Like `LearningContentCard`, but as a row of a list and without a way to select it. */
export function LearningContentVerticalItem(props: LearningContentCardProps) {
  const { rowData, isSelectionEnabled = false } = props;
  const { name, imageUrl, providerImageUrl, duration = 0, enrollments } = rowData;
  const { isOpening, press } = useOpening(() => props.navigateToContentDetail?.(rowData));
  return (
    <Touchable
      disabled={isSelectionEnabled || isOpening}
      onPress={press}
      rippleInForeground
      style={styles.row}
    >
      <View style={styles.picture}>
        <AppAnimatedImage
          uri={imageUrl}
          thumbnail={ImageAssets.placeholderImage}
          pictureStyles={styles.image}
        />
        {isOpening && <OpeningMask />}
      </View>
      <View style={styles.details}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={2} lineHeight={18}>
          {name}
        </AppText>
        {providerImageUrl ? (
          <CachedImage
            source={{ uri: providerImageUrl }}
            contentPosition={LocalesHelper.isRTL() ? 'right' : 'left'}
            style={styles.provider}
          />
        ) : null}
        <View style={styles.figures}>
          {duration > 0 && (
            <Figure icon="clockSvg" text={DateHelper.getDurationWithReadableSuffix(duration)} />
          )}
          {enrollments !== null && <Figure icon="userSvg" text={enrollments} />}
        </View>
      </View>
    </Touchable>
  );
}

const styles = AppStyleSheet.create({
  row: {
    ...raisedCard,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 116,
    padding: 8,
    marginHorizontal: 12,
    marginVertical: 6,
  },
  picture: { width: 120, height: 100, borderRadius: 8, overflow: 'hidden' },
  image: { width: 120, height: 100, borderRadius: 8 },
  details: { flex: 1, gap: 6 },
  provider: { width: 60, height: 25, resizeMode: 'contain' },
  figures: { flexDirection: 'row', gap: 16 },
  figure: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
