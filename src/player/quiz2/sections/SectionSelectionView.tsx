import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { AppText, TextType } from '../../../ui/AppText';
import { SheetClose } from '../controls/SheetClose';
import type { QuestionRecord } from '../records';
import { useQuizStore } from '../state/QuizV2Provider';
import { getAllQuestionsFromSections } from '../state/questions';
import { QuizV2CommonStyles } from '../theme/QuizV2CommonStyles';
import { useTheme } from '../theme/ThemeProvider';
import { QuestionSelectionCircle } from './QuestionSelectionCircle';
import { SectionSelectionLegend } from './SectionSelectionLegend';

/** All questions as numbered circles; a tap leads to the question. */
export function SectionSelectionView({ onCloseBottomSheet }: { onCloseBottomSheet: () => void }) {
  const { state, answering } = useQuizStore();
  const { sections, activeSectionId } = state.questionViewState;
  const { colors, isDark } = useTheme();
  const color = { color: colors.textColor };
  const frame = isDark ? colors.borderColor : colors.secondaryBorderColor;
  const groups = state.quizBaseState.quizSettings.hideSection
    ? [{ sectionId: null, title: '', questions: getAllQuestionsFromSections(sections) }]
    : sections;

  const choose = ({ questionId }: QuestionRecord) => {
    answering.pick(questionId);
    onCloseBottomSheet();
  };
  return (
    <>
      <View style={styles.header}>
        <AppText type={TextType.SSEMIBOLD} accessibilityRole="header" style={[styles.title, color]}>
          {CurrentLanguage.Language.activity.question_n}
        </AppText>
        <SheetClose onPress={onCloseBottomSheet} />
      </View>
      <View style={[styles.line, { backgroundColor: colors.borderColor }]} />
      <ScrollView
        showsVerticalScrollIndicator={false}
        style={styles.list}
        contentContainerStyle={styles.cards}
      >
        {groups.map(({ sectionId, title, questions }) => (
          <View
            key={sectionId}
            style={[
              styles.card,
              QuizV2CommonStyles(colors).shadow,
              { backgroundColor: colors.background },
              sectionId !== null && sectionId === activeSectionId && { borderColor: frame },
            ]}
          >
            {groups.length > 1 && (
              <AppText type={TextType.SNORMAL} style={[styles.section, color]}>
                {title}
              </AppText>
            )}
            <View style={styles.circles}>
              {questions.map((question, index) => (
                <QuestionSelectionCircle
                  key={question.questionId}
                  question={question}
                  onPress={choose}
                  displayNumber={index + 1}
                />
              ))}
            </View>
          </View>
        ))}
      </ScrollView>
      <SectionSelectionLegend />
    </>
  );
}

const styles = AppStyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginHorizontal: 16,
  },
  title: { textTransform: 'capitalize' },
  line: { height: 1, marginVertical: 12, marginHorizontal: 16 },
  list: { flex: 1 },
  cards: { gap: 12, paddingHorizontal: 16, paddingBottom: 12 },
  card: { padding: 16, borderWidth: 1, borderColor: 'transparent', borderRadius: 12 },
  section: { marginStart: 6, marginBottom: 6 },
  circles: { flexDirection: 'row', flexWrap: 'wrap' },
});
