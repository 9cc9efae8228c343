import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { useInsets } from '../../../ui/useInsets';
import { usePageWidth } from '../../../ui/usePageWidth';
import type { useAssessment } from '../flow/useAssessment';
import { useAssessmentStore } from '../state/AdaptiveAssessmentProvider';
import { QuestionFooter } from './QuestionFooter';
import { QuestionHeader } from './QuestionHeader';
import { QuestionItem } from './QuestionItem';
import { QuizHeader } from './QuizHeader';

/** One question with its header, options and button. */
export function QuestionsView({ flow }: { flow: ReturnType<typeof useAssessment> }) {
  const { currentQuestion } = useAssessmentStore().state;
  const { top, bottom } = useInsets();
  const width = usePageWidth() - 20;
  return (
    <View style={[styles.card, { width, marginTop: top, marginBottom: bottom }]}>
      {/* A new `key` for each question, so that the countdown starts again. */}
      <QuizHeader key={currentQuestion.id} flow={flow} />
      <QuestionHeader />
      <QuestionItem />
      <QuestionFooter flow={flow} />
    </View>
  );
}

const styles = AppStyleSheet.create({
  card: { flex: 1, marginStart: -10, borderRadius: 30, backgroundColor: '#E0EEFE' },
});
