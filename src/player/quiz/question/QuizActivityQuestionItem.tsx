import { memo } from 'react';
import { AppHelper } from '../../../core/AppHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { curateAssetsInRichText } from '../../../models/quiz/curateAssetsInRichText';
import { AppText } from '../../../ui/AppText';
import { QuizRichText } from './QuizRichText';

interface QuizActivityQuestionItemProps {
  /** Plain or rich text. */
  questionText: string;
  onShowFullScreenImage: (src: string) => void;
}

/** The text of a question. */
export const QuizActivityQuestionItem = memo(function QuizActivityQuestionItem({
  questionText,
  onShowFullScreenImage,
}: QuizActivityQuestionItemProps) {
  return AppHelper.isRichText(questionText) ? (
    <QuizRichText
      html={curateAssetsInRichText(questionText)}
      textStyle={styles.text}
      onExpand={onShowFullScreenImage}
    />
  ) : (
    <AppText style={styles.text}>{questionText}</AppText>
  );
});

const styles = AppStyleSheet.create({ text: { color: CurrentTheme.Theme.TEXTCOLORFIVE } });
