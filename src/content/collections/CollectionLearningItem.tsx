import { memo } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { parseJson } from '../../core/lib/parseJson';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { GlyphName } from '../../core/theme/glyphNames';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { buildSettings } from '../../platform/buildSettings';
import { AppText, TextType } from '../../ui/AppText';
import { LoadingMask } from '../../ui/LoadingMask';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { AppImage } from '../../ui/pictures/AppImage';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { type CollectionItem, ContentCollection } from './ContentCollection';
import { getLockedStatus, getModuleDuration, isAvailable } from './collectionRules';
import { ProgressStatusView } from './ProgressStatusView';

interface CollectionLearningItemProps {
  learningItem: CollectionItem;
  /** Covers the picture with a spinner. */
  isOpening: boolean;
  navigateToModuleDetail: (item: CollectionItem) => void;
}

const Fact = ({ icon, text }: { icon?: GlyphName; text: string }) => (
  <View style={styles.fact}>
    {icon && (
      <AppImage fontIcon renderOnlyIcon source={icon} size={18} tintColor={CurrentTheme.Theme.GREY18} />
    )}
    <AppText type={TextType.XSNORMAL} numberOfLines={1} style={styles.factText}>
      {text}
    </AppText>
  </View>
);

/** A card for an item of a collection. It also shows if the learner can't open the item. */
export const CollectionLearningItem = memo(function CollectionLearningItem(
  props: CollectionLearningItemProps,
) {
  const { learningItem } = props;
  const { name, imageUrl, learningHours, entityType, enrolledUsersCount, completionStatus } = learningItem;
  const { common, contentCollection } = CurrentLanguage.Language;
  const isLocked = getLockedStatus(learningItem);
  const canOpen = isAvailable(learningItem);
  const isCovered = (isLocked || !canOpen) && completionStatus !== ContentCollection.Status.COMPLETED;
  const isFromGo1 = parseJson(learningItem.providerMetaData)?.isGoOneModule === true;
  const logo = isFromGo1 ? buildSettings.GO1_LOGO_URL : learningItem.providerImageUrl;
  return (
    <Touchable
      rippleInForeground
      onPress={() => props.navigateToModuleDetail(learningItem)}
      style={styles.row}
      testID="content-module-item-touchable"
    >
      <View style={styles.picture}>
        <AppAnimatedImage
          uri={imageUrl}
          thumbnail={ImageAssets.placeholderImage}
          containerStyle={styles.image}
          pictureStyles={styles.image}
        />
        {isCovered && (
          <View style={styles.cover}>
            <AppImage
              fontIcon
              renderOnlyIcon
              source={ImageAssets.lockSVG}
              size={36}
              tintColor={CurrentTheme.Theme.GASKELRED}
            />
            <AppText type={TextType.XSSEMIBOLD} numberOfLines={2} style={styles.coverText}>
              {isLocked
                ? AppHelper.capitalizeFirstLetter(common.lockedText)
                : contentCollection.restrictedText}
            </AppText>
          </View>
        )}
        {props.isOpening && <LoadingMask style={styles.cover} />}
      </View>
      <View style={styles.details}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={2} lineHeight={19} style={styles.name}>
          {name}
        </AppText>
        {logo ? <CachedImage source={{ uri: logo }} style={styles.logo} /> : null}
        <View style={styles.facts}>
          <Fact
            icon={learningHours === 0 ? undefined : ImageAssets.timeSVG}
            text={
              learningHours === 0
                ? contentCollection.noLimitText
                : getModuleDuration(learningHours, entityType)
            }
          />
          <Fact
            icon={ImageAssets.people}
            text={fillTerms(common.enrolledCount, { count: enrolledUsersCount })}
          />
        </View>
        {canOpen && <ProgressStatusView status={completionStatus} />}
      </View>
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 12,
    minHeight: 140,
    marginHorizontal: 16,
    marginBottom: 12,
    padding: 12,
    ...raisedCard,
  },
  picture: { width: 100, height: 110, borderRadius: 8, overflow: 'hidden' },
  image: { width: 100, height: 110, borderRadius: 0 },
  cover: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    padding: 4,
    backgroundColor: 'rgba(255, 255, 255, 0.8)',
  },
  coverText: { textAlign: 'center', color: Theme.GASKELRED },
  details: { flex: 1, gap: 6 },
  name: { color: Theme.TEXTCOLOR },
  logo: { width: 70, height: 22, resizeMode: 'contain' },
  facts: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, rowGap: 4 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  factText: { color: Theme.GREY18 },
});
