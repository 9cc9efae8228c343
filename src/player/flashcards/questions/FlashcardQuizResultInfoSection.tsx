import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { AppText, TextType } from '../../../ui/AppText';
import { FlashcardActivity } from '../deck/FlashcardActivity';
import type { MatchResult } from '../deck/FlashcardPage';

interface FlashcardQuizResultInfoSectionProps {
  matchCorrectAnswers: MatchResult[];
}

/** For each source that was matched wrongly, the letter of the right destination. */
export function FlashcardQuizResultInfoSection({ matchCorrectAnswers }: FlashcardQuizResultInfoSectionProps) {
  return (
    <View style={styles.list}>
      {matchCorrectAnswers.map(({ isCorrect, destinationIndexOnShuffledItem }, index) => {
        // Skip sources for which the author has given no destination.
        if (isCorrect || destinationIndexOnShuffledItem < 0) return null;
        const letter = FlashcardActivity.getOptionsAlphaNumbering(destinationIndexOnShuffledItem + 1);
        return (
          <AppText key={index} type={TextType.NORMAL}>
            {`The Right answer for ${index + 1} is '${letter}'`}
          </AppText>
        );
      })}
    </View>
  );
}

const styles = AppStyleSheet.create({ list: { gap: 8, paddingVertical: 12 } });
