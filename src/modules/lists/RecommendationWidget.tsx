import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import { getRecommendationCategoriesTitle, type RecommendationCategory } from './recommendationCategories';

interface RecommendationWidgetProps {
  recommendedTitles: RecommendationCategory[];
  selectedRecommendedTitleId: number | undefined;
  changeSelectedRecommendedTitleId: (categoryId: number) => void;
  /** Whether the row is on the dashboard. */
  horizontal: boolean;
}

/** The categories of recommendations to choose from: one row, which opens to show all of them. */
export function RecommendationWidget(props: RecommendationWidgetProps) {
  const { recommendedTitles, selectedRecommendedTitleId: selectedId, horizontal } = props;
  const [expanded, setExpanded] = useState(false);
  // The chosen category moves to the front only when the row opens or closes: a pressed chip must not jump
  // away.
  const [firstId, setFirstId] = useState(selectedId);
  const chips = [...recommendedTitles]
    .sort((first, second) => Number(second.id === firstId) - Number(first.id === firstId))
    .map(({ id }) => ({ id, title: getRecommendationCategoriesTitle(id) }))
    .filter(({ title }) => title !== '');
  if (chips.length === 0) return null;

  const handleExpandButton = () => {
    setFirstId(selectedId);
    setExpanded(!expanded);
  };
  const { showLess, showMore } = CurrentLanguage.Language.mySkills;
  return (
    <View style={[styles.area, horizontal && styles.onDashboard, expanded && styles.open]}>
      <View style={[styles.chips, !expanded && styles.oneRow]}>
        {chips.map(({ id, title }) => {
          const isSelected = id === selectedId;
          return (
            <Touchable
              key={id}
              touchableNeutral
              hitSlop={{ top: 8, bottom: 8 }}
              onPress={() => props.changeSelectedRecommendedTitleId(id)}
              accessibilityRole="radio"
              aria-checked={isSelected}
              style={[styles.chip, isSelected && styles.selected]}
            >
              <AppText
                type={TextType.SMEDIUM}
                numberOfLines={1}
                style={[styles.text, isSelected && styles.selectedText]}
              >
                {title}
              </AppText>
            </Touchable>
          );
        })}
      </View>
      <Touchable
        touchableNeutral
        hitSlop={{ top: 10, bottom: 10, left: 10, right: 10 }}
        onPress={handleExpandButton}
        aria-expanded={expanded}
        accessibilityLabel={expanded ? showLess : showMore}
        style={styles.expand}
      >
        <AppImage
          fontIcon
          renderOnlyIcon
          source={expanded ? ImageAssets.upArrowSVG : ImageAssets.downArrowSVG}
          size={14}
          tintColor={CurrentTheme.Theme.TEXTCOLORTHREE}
        />
      </Touchable>
    </View>
  );
}

const { Theme } = CurrentTheme;
const CHIP_HEIGHT = 22 * textScale();

const styles = AppStyleSheet.create({
  area: { marginHorizontal: 12, marginVertical: 6, padding: 4, paddingEnd: 40, borderRadius: 8 },
  onDashboard: { marginTop: 2 },
  open: { backgroundColor: Theme.GREY9 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 8, columnGap: 8, paddingVertical: 4 },
  oneRow: { height: CHIP_HEIGHT + 8, overflow: 'hidden' },
  chip: {
    maxWidth: '100%',
    height: CHIP_HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: CHIP_HEIGHT / 2,
    borderColor: Theme.BORDER6,
    backgroundColor: Theme.WHITE,
  },
  selected: { backgroundColor: 'rgba(51, 79, 117, 1)', borderColor: 'rgba(51, 79, 117, 1)' },
  text: { fontSize: 12, color: Theme.TEXTCOLORTHREE },
  selectedText: { color: Theme.WHITE },
  expand: {
    position: 'absolute',
    top: 6,
    end: 6,
    width: 26,
    height: 26,
    justifyContent: 'center',
    alignItems: 'center',
    borderRadius: 13,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW4,
    shadowOffset: { width: 0, height: 1 },
    shadowRadius: 3,
    shadowOpacity: 1,
    elevation: 3,
  },
});
