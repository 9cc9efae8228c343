import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { SvgAssets } from '../core/theme/SvgAssets';
import { AppText } from '../ui/AppText';
import { AppImage } from '../ui/pictures/AppImage';
import { Touchable } from '../ui/Touchable';
import { CARD_PICTURE_HEIGHT, LearningCardFace, learningCardStyle } from './LearningCardFace';
import { getDurationText, getIconBasedOnModuleType, type LearningItem } from './learningItems';

interface RecommendationModuleCardProps {
  data: LearningItem;
  onCardClicked: (item: LearningItem) => void;
  /** The card's position in its row, from 0. */
  index: number;
}

/** The card at this position doesn't show an item but "View more". */
const LAST = 4;

const ViewMore = () => (
  <View style={styles.more}>
    <View style={styles.badge}>
      <AppImage
        fontIcon
        renderOnlyIcon
        directionSense
        source={ImageAssets.rightArrowSVG}
        size={20}
        tintColor={CurrentTheme.Theme.WHITE}
      />
    </View>
    <AppText>{CurrentLanguage.Language.common.viewMore}</AppText>
  </View>
);

const Item = ({ data }: { data: LearningItem }) => (
  <LearningCardFace
    title={data.title}
    imageUrl={data.contentImageUrl}
    providerImageUrl={data.providerImageUrl}
    facts={[
      {
        icon: getIconBasedOnModuleType(data.learningContentType),
        text: getDurationText(data.durationInSeconds),
      },
      { icon: SvgAssets.userSvg, text: data.enrollments ?? 0 },
    ]}
  />
);

/** A card for one of the things to learn that are recommended for a skill; the fifth leads to all of them. */
export const RecommendationModuleCard = ({ data, onCardClicked, index }: RecommendationModuleCardProps) => (
  <Touchable rippleInForeground onPress={() => onCardClicked(data)} style={styles.card}>
    {index === LAST ? <ViewMore /> : <Item data={data} />}
  </Touchable>
);

const styles = AppStyleSheet.create({
  card: { ...learningCardStyle, width: 220, marginEnd: 16 },
  more: {
    flex: 1,
    minHeight: CARD_PICTURE_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  badge: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: CurrentTheme.Theme.PRIMARYCOLOR,
  },
});
