import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { raisedCard } from '../../ui/raisedCard';
import { textScale } from '../../ui/textScale';
import { MutiColorText } from './MutiColorText';

interface AutoCompleteListProps {
  searchableData: string[];
  onSelectSuggestion: (text: string) => void;
}

/** Completions of the typed text to choose from. Those that don't fit in the box are cut off. */
export function AutoCompleteList({ searchableData, onSelectSuggestion }: AutoCompleteListProps) {
  if (searchableData.length === 0) return null;
  const { JOURNEY_SKILL_INFO, BLACK2 } = CurrentTheme.Theme;
  return (
    <View style={styles.box}>
      <AppText type={TextType.SBOLD} accessibilityRole="header" style={styles.heading}>
        {CurrentLanguage.Language.learningContent.suggestions}
      </AppText>
      {searchableData.map((text) => (
        <MutiColorText
          key={text}
          value={text}
          searchedWords={text.split(' ').slice(1)}
          primaryColor={JOURNEY_SKILL_INFO}
          secondaryColor={BLACK2}
          onTextSelection={() => onSelectSuggestion(text)}
        />
      ))}
    </View>
  );
}

const styles = AppStyleSheet.create({
  box: {
    ...raisedCard,
    maxHeight: 140 * textScale(),
    marginHorizontal: 12,
    marginVertical: 8,
    overflow: 'hidden',
  },
  heading: { paddingHorizontal: 12, paddingTop: 8, paddingBottom: 4 },
});
