import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { AppText, TextType } from '../../../ui/AppText';
import { Touchable } from '../../../ui/Touchable';
import type { QuestionRecord } from '../records';
import { useQuizSettings, useQuizStore } from '../state/QuizV2Provider';
import { isJudged } from '../state/questions';
import { useTheme } from '../theme/ThemeProvider';
import { getQuestionSelectionColor, QuestionSelectionType, selectionTypeOf } from './selectionColors';

interface QuestionSelectionCircleProps {
  question: QuestionRecord;
  onPress: (question: QuestionRecord) => void;
  displayNumber: number;
}

/** What the colours of the circles mean. */
export function selectionLabels(): Record<QuestionSelectionType, string> {
  const { unattempted, attempted, current, correct, result } = CurrentLanguage.Language.quizRevamp;
  return {
    [QuestionSelectionType.UnAttempted]: unattempted,
    [QuestionSelectionType.Attempted]: attempted,
    [QuestionSelectionType.Current]: current,
    [QuestionSelectionType.Correct]: correct,
    [QuestionSelectionType.Wrong]: result.wrong,
  };
}

export function QuestionSelectionCircle({ question, onPress, displayNumber }: QuestionSelectionCircleProps) {
  const { activeQuestionId } = useQuizStore().state.questionViewState;
  const { isRevealType } = useQuizSettings();
  const { colors, isDark } = useTheme();
  const type = selectionTypeOf(question, activeQuestionId, isRevealType);
  const isCurrent = type === QuestionSelectionType.Current;
  const { textColor, ...circle } = getQuestionSelectionColor(type, colors, isDark);
  return (
    <Touchable
      touchableNeutral
      onPress={() => onPress(question)}
      disabled={isRevealType && !isJudged(question) && !isCurrent}
      accessibilityLabel={`${displayNumber}, ${selectionLabels()[type]}`}
      style={[styles.circle, circle]}
      testID={`quiz-circle-${question.questionId}`}
    >
      <AppText type={TextType.SNORMAL} style={{ color: textColor }}>
        {String(displayNumber)}
      </AppText>
    </Touchable>
  );
}

const styles = AppStyleSheet.create({
  circle: {
    width: 32,
    height: 32,
    margin: 6,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 16,
  },
});
