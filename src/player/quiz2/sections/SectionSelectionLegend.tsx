import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { AppText, TextType } from '../../../ui/AppText';
import { useQuizStore } from '../state/QuizV2Provider';
import { useTheme } from '../theme/ThemeProvider';
import { selectionLabels } from './QuestionSelectionCircle';
import { getQuestionSelectionColor, QuestionSelectionType } from './selectionColors';

const { UnAttempted, Attempted, Current, Correct, Wrong } = QuestionSelectionType;

export function SectionSelectionLegend() {
  const { revealQuestionType, revealAnswersForCorrect } = useQuizStore().state.quizBaseState.quizSettings;
  const { colors, isDark } = useTheme();
  const labels = selectionLabels();
  const types =
    revealQuestionType || revealAnswersForCorrect
      ? [UnAttempted, Correct, Wrong, Current]
      : [UnAttempted, Attempted, Current];
  return (
    <View style={[styles.legend, { borderColor: colors.borderColor }]}>
      {types.map((type) => {
        const { backgroundColor, borderColor } = getQuestionSelectionColor(type, colors, isDark);
        // Unanswered circles are transparent, so show them here in the colour of the cards that they are on.
        const ground = type === UnAttempted ? colors.background : backgroundColor;
        return (
          <View key={type} style={styles.entry}>
            <View style={[styles.dot, { borderColor, backgroundColor: ground }]} />
            <AppText type={TextType.XSNORMAL} style={{ color: colors.textColor }}>
              {labels[type]}
            </AppText>
          </View>
        );
      })}
    </View>
  );
}

const styles = AppStyleSheet.create({
  legend: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: 12,
    rowGap: 4,
    padding: 12,
    borderTopWidth: 1,
  },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  dot: { width: 14, height: 14, borderWidth: 1, borderRadius: 7 },
});
