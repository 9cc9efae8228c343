import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { Touchable } from '../../ui/Touchable';
import { LearningContentType } from '../learningContent/LearningContentType';
import { navigateToContentDetail } from '../learningContent/navigateToContentDetail';
import { useOpening } from '../learningContent/useOpening';
import type { SuggestionSection } from '../requests';

interface SuggestionsProps {
  suggestionData: SuggestionSection[];
  navigation: Navigation;
  /** Called when a suggestion is pressed, before it has loaded. */
  onPressItem: () => void;
  onViewAll: () => void;
}

type SuggestedItem = SuggestionSection['data'][number];

/** Suggestions have no type, but ids of modules are numbers and those of content items are text. */
const typeOf = ({ id }: SuggestedItem) =>
  Number.isNaN(Number(id)) ? LearningContentType.Artifact : LearningContentType.Module;

interface SuggestedRowProps extends Pick<SuggestionsProps, 'navigation' | 'onPressItem'> {
  item: SuggestedItem;
}

function SuggestedRow({ item, navigation, onPressItem }: SuggestedRowProps) {
  const { isOpening, press } = useOpening(() => {
    onPressItem();
    return navigateToContentDetail({ ...item, type: typeOf(item) }, navigation);
  });
  return (
    <Touchable onPress={press} disabled={isOpening} style={styles.row}>
      <AppAnimatedImage
        uri={item.imageUrl}
        thumbnail={ImageAssets.placeholderImage}
        pictureStyles={styles.picture}
      />
      <AppText numberOfLines={2} style={styles.name}>
        {item.name}
      </AppText>
      {isOpening && <LoadingMask size={IndicatorSize.SMALL} style={styles.opening} />}
    </Touchable>
  );
}

/** Modules and content items that the learner may be looking for. */
export function Suggestions({ suggestionData, onViewAll, ...opening }: SuggestionsProps) {
  const { common, learningContent } = CurrentLanguage.Language;
  if (!suggestionData[0]?.data.length) {
    return <AppText style={styles.nothing}>{learningContent.noSuggestionFoundText}</AppText>;
  }
  return suggestionData.map(({ title, data }) => (
    <View key={title}>
      <View style={styles.header}>
        <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.title}>
          {title}
        </AppText>
        <Touchable
          onPress={onViewAll}
          accessibilityLabel={`${common.viewAll} ${title}`}
          style={styles.viewAll}
        >
          <AppText type={TextType.SMEDIUM} style={styles.link}>
            {common.viewAll}
          </AppText>
        </Touchable>
      </View>
      {data.map((item) => (
        <SuggestedRow key={item.id} item={item} {...opening} />
      ))}
    </View>
  ));
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  nothing: { marginTop: 80, marginHorizontal: 16, textAlign: 'center', color: Theme.TEXTCOLORFIVE },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: 8,
    paddingStart: 16,
    borderTopWidth: AppStyleSheet.hairlineWidth,
    borderColor: Theme.BORDER,
  },
  title: { flex: 1 },
  viewAll: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 },
  link: { color: Theme.PRIMARYCOLOR, textDecorationLine: 'underline' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 62,
    paddingHorizontal: 16,
    paddingVertical: 6,
  },
  picture: { width: 50, height: 50, borderRadius: 8 },
  name: { flex: 1 },
  opening: { flex: 0, backgroundColor: Theme.TRANSPARENT },
});
