import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { AppText, TextType } from '../../../ui/AppText';
import { AnimatedTouchable } from '../../quiz2/controls/AnimatedTouchable';
import { VerdictMark } from '../../quiz2/controls/VerdictMark';
import type { AnswerText } from '../records';
import { useAssessmentStore } from '../state/AdaptiveAssessmentProvider';

interface QuestionOptionProps {
  optionData: AnswerText;
  /** The option's position, from 1. */
  optionNumber: number;
  isSelected: boolean;
  onSelectOption: (optionNumber: number) => void;
}

const RIGHT = '#5BC589';
const WRONG = '#E85D5D';
const CHOSEN = '#4E5C77';
const LINE = '#EAEAEA';

/** Options that were not chosen keep their colours, so that the right answer is not given away. */
function lookOf(isSelected: boolean, isSubmitted: boolean, isCorrect: boolean) {
  if (!isSelected) return { ground: '#ffffff', border: LINE, text: '#384359' };
  if (!isSubmitted) return { ground: CHOSEN, border: LINE, text: '#ffffff' };
  const ground = isCorrect ? RIGHT : WRONG;
  return { ground, border: ground, text: '#ffffff' };
}

export function QuestionOption(props: QuestionOptionProps) {
  const { optionData, optionNumber, isSelected, onSelectOption } = props;
  const { isSubmitted, isSubmitting } = useAssessmentStore().state;
  const look = lookOf(isSelected, isSubmitted, optionData.isCorrect === true);
  return (
    <AnimatedTouchable
      onPress={() => onSelectOption(optionNumber)}
      disabled={isSubmitted || isSubmitting}
      accessibilityRole="checkbox"
      aria-checked={isSelected}
      testID={`assessment-option-${optionNumber}`}
      containerStyle={[styles.box, { backgroundColor: look.ground, borderColor: look.border }]}
      style={styles.area}
    >
      <AppText type={TextType.NORMAL} style={[styles.text, { color: look.text }]}>
        {(optionData.text ?? '').replace(/\s*\n\s*/g, ' ')}
      </AppText>
      {isSelected && isSubmitted && <VerdictMark isRight={optionData.isCorrect === true} color={look.text} />}
    </AnimatedTouchable>
  );
}

const styles = AppStyleSheet.create({
  box: { marginBottom: 8, borderWidth: 1, borderRadius: 7 },
  area: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 13, paddingHorizontal: 16 },
  text: { flex: 1 },
});
