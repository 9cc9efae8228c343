import { useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { AppText, TextType } from '../../../ui/AppText';
import { readingColumn } from '../../../ui/columns';
import { HtmlView } from '../../../ui/HtmlView';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { questionName } from '../../questionName';
import type { QuestionRecord } from '../records';
import { QuizV2CommonStyles } from '../theme/QuizV2CommonStyles';
import { useTheme } from '../theme/ThemeProvider';
import { ExplanationBox } from './ExplanationBox';
import { ImageWithShimmer } from './ImageWithShimmer';
import { QuizQuestionOption } from './QuizQuestionOption';
import { useQuestionItem } from './useQuestionItem';

interface QuizQuestionItemProps {
  item: QuestionRecord;
  isActiveQuestion: boolean;
}

const PICTURE_HEIGHT = 170;
const MARGINS = 64;

export function QuizQuestionItem({ item, isActiveQuestion }: QuizQuestionItemProps) {
  const { colors, isDark } = useTheme();
  const { width } = useWindowDimensions();
  const question = useQuestionItem(item, isActiveQuestion);
  const { isMultiChoice } = question;
  return (
    <View
      style={[styles.card, QuizV2CommonStyles(colors).cardShadow, { backgroundColor: colors.background }]}
    >
      <ScrollView
        showsVerticalScrollIndicator={false}
        style={styles.scroller}
        contentContainerStyle={readingColumn}
      >
        <HtmlView html={item.text} ground={colors.background} textStyle={{ color: colors.textColor }} />
        {isMultiChoice && (
          <AppText
            type={TextType.XSNORMAL}
            style={[styles.hint, { color: isDark ? colors.borderColor : colors.secondaryTextColor }]}
          >
            {CurrentLanguage.Language.quizRevamp.multiChoiceInfo}
          </AppText>
        )}
        {item.imageUrl && (
          <ImageWithShimmer
            imageUrl={item.imageUrl}
            shimmerWidth={width - MARGINS}
            shimmerHeight={PICTURE_HEIGHT}
            containerStyle={styles.picture}
          />
        )}
        <View
          role={isMultiChoice ? 'group' : 'radiogroup'}
          accessibilityLabel={questionName(item.text)}
          style={[styles.options, isMultiChoice && styles.near]}
        >
          {question.questionOptions.map((option) => (
            <QuizQuestionOption
              key={option.optionNumber}
              option={option}
              onSelect={question.onSelect}
              isSelected={question.isSelected(option.optionNumber)}
              isMultiChoice={isMultiChoice}
              canShowAnswer={question.canShowAnswer}
              isDisable={question.isDisable}
            />
          ))}
        </View>
      </ScrollView>
      {question.isExplained && <ExplanationBox explanation={question.explanation} />}
    </View>
  );
}

const styles = AppStyleSheet.create({
  card: { flex: 1, marginHorizontal: 6, marginVertical: 8, padding: 16, borderRadius: 12 },
  scroller: { flex: 1 },
  hint: { marginTop: 8 },
  picture: { marginTop: 12 },
  options: { marginTop: 16, marginBottom: 24 },
  near: { marginTop: 4 },
});
