import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { readRecords } from '../../../core/lib/readValues';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { questionName } from '../../questionName';
import { useAssessmentStore } from '../state/AdaptiveAssessmentProvider';
import { QuestionOption } from './QuestionOption';
import { useQuestions } from './useQuestions';

export function QuestionItem() {
  const { id, questionText, answerTexts } = useAssessmentStore().state.currentQuestion;
  const { onSelectOption, isSelected } = useQuestions();
  return (
    <View style={styles.card}>
      {/* A new `key` for each question, so that it starts scrolled to the top. */}
      <ScrollView key={id} showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <AppText type={TextType.SEMIBOLD} style={styles.question} testID="assessment-question">
          {questionText?.text ?? ''}
        </AppText>
        <AppText type={TextType.XSNORMAL} style={styles.note}>
          {CurrentLanguage.Language.mySkills.adaptiveAssessment.multiChoiceInfo}
        </AppText>
        <View role="group" accessibilityLabel={questionName(questionText?.text)}>
          {readRecords(answerTexts).map((answer, index) => (
            <QuestionOption
              key={index}
              optionData={answer}
              optionNumber={index + 1}
              isSelected={isSelected(index + 1)}
              onSelectOption={onSelectOption}
            />
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    flex: 1,
    marginHorizontal: 16,
    padding: 16,
    borderRadius: 12,
    backgroundColor: Theme.WHITE,
    shadowColor: '#00000028',
    ios: { shadowOffset: { width: 0, height: 4 }, shadowOpacity: 0.3, shadowRadius: 12 },
    android: { elevation: 4 },
  },
  content: { paddingBottom: 24 },
  question: { color: '#4E5C77' },
  note: { marginVertical: 10, color: Theme.DISABLED_TEXT },
});
