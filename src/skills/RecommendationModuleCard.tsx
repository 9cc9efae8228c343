import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { SvgAssets } from '../core/theme/SvgAssets';
import { AppText, TextType } from '../ui/AppText';
import { AppAnimatedImage } from '../ui/pictures/AppAnimatedImage';
import { AppImage } from '../ui/pictures/AppImage';
import { CachedImage } from '../ui/pictures/CachedImage';
import { SVGView } from '../ui/pictures/SVGView';
import { Touchable } from '../ui/Touchable';
import { getDurationText, getIconBasedOnModuleType, type LearningItem } from './learningItems';

interface RecommendationModuleCardProps {
  data: LearningItem;
  onCardClicked: (item: LearningItem) => void;
  /** The card's place in its row. */
  index: number;
}

/** The card in this place leads to all the others. */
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
  <>
    <View>
      <AppAnimatedImage
        uri={data.contentImageUrl}
        thumbnail={ImageAssets.placeholderImage}
        pictureStyles={styles.picture}
      />
      <View style={styles.veil} />
      {data.providerImageUrl ? (
        <CachedImage source={{ uri: data.providerImageUrl }} resizeMode="contain" style={styles.provider} />
      ) : null}
    </View>
    <AppText type={TextType.SEMIBOLD} numberOfLines={2} style={styles.title}>
      {data.title}
    </AppText>
    <View style={styles.facts}>
      <SVGView source={getIconBasedOnModuleType(data.learningContentType)} width={18} height={18} />
      <AppText type={TextType.SNORMAL} style={styles.fact}>
        {getDurationText(data.durationInSeconds)}
      </AppText>
      <View style={styles.divider} />
      <SVGView source={SvgAssets.userSvg} width={18} height={18} />
      <AppText type={TextType.SNORMAL} style={styles.fact}>
        {data.enrollments ?? 0}
      </AppText>
    </View>
  </>
);

/** One of the things to learn that are recommended for a skill, in a row of five. */
export const RecommendationModuleCard = ({ data, onCardClicked, index }: RecommendationModuleCardProps) => (
  <Touchable rippleInForeground onPress={() => onCardClicked(data)} style={styles.card}>
    {index === LAST ? <ViewMore /> : <Item data={data} />}
  </Touchable>
);

const { Theme } = CurrentTheme;

const PICTURE_HEIGHT = 124;

const styles = AppStyleSheet.create({
  card: {
    width: 220,
    marginEnd: 16,
    overflow: 'hidden',
    borderWidth: AppStyleSheet.hairlineWidth,
    borderColor: Theme.BORDER,
    borderRadius: 6,
    backgroundColor: Theme.WHITE,
  },
  picture: { width: '100%', height: PICTURE_HEIGHT, borderRadius: 0 },
  veil: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    height: PICTURE_HEIGHT,
    backgroundColor: 'rgba(0, 0, 0, 0.2)',
  },
  provider: {
    position: 'absolute',
    bottom: 8,
    start: 8,
    width: 50,
    height: 35,
    borderRadius: 4,
    backgroundColor: Theme.WHITE,
  },
  title: { minHeight: 40, marginTop: 10, marginHorizontal: 10, color: Theme.TEXTCOLOR },
  facts: { flexDirection: 'row', alignItems: 'center', gap: 6, padding: 10 },
  fact: { color: Theme.TEXTCOLORTWO },
  divider: { width: 1, height: 14, marginHorizontal: 4, backgroundColor: Theme.BORDER },
  more: { flex: 1, minHeight: PICTURE_HEIGHT, alignItems: 'center', justifyContent: 'center', gap: 8 },
  badge: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
});
