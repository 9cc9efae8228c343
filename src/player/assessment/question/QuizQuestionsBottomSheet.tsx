import type { RefObject } from 'react';
import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { BottomSheetHeader } from '../../../ui/dialogs/BottomSheetHeader';
import { SnapSheet, type SnapSheetHandle } from '../../../ui/dialogs/SnapSheet';
import { useInsets } from '../../../ui/useInsets';
import type { AssessmentQuestion } from '../records';
import type { AskedQuestion } from '../state/assessmentState';

interface QuizQuestionsBottomSheetProps {
  bottomSheetModalRef: RefObject<SnapSheetHandle | null>;
  onClose: () => void;
  questionsList: AskedQuestion[];
  currentQuestion: Partial<AssessmentQuestion>;
}

const RIGHT = '#5BC589';
const WRONG = '#E85D5D';

const sheetIndex = (count: number) => {
  if (count >= 15) return 2;
  return count >= 8 ? 1 : 0;
};

const Legend = ({ color, text }: { color: string; text: string }) => (
  <View style={styles.entry}>
    <View style={[styles.dot, { backgroundColor: color }]} />
    <AppText type={TextType.XSNORMAL} style={styles.label}>
      {text}
    </AppText>
  </View>
);

/** The questions asked so far, and how they were answered. */
export function QuizQuestionsBottomSheet(props: QuizQuestionsBottomSheetProps) {
  const { bottomSheetModalRef, onClose, questionsList, currentQuestion } = props;
  const { common, activity, quizRevamp } = CurrentLanguage.Language;
  const close = () => bottomSheetModalRef.current?.close();
  return (
    <SnapSheet
      // A new `key` opens the sheet at the height that the list needs by now.
      key={sheetIndex(questionsList.length)}
      ref={bottomSheetModalRef}
      snapPoints={['30%', '35%', '40%']}
      index={sheetIndex(questionsList.length)}
      handle={
        <>
          {/* Not a button: a tap here goes through to the backdrop, which closes the sheet. */}
          <View style={styles.closing} aria-hidden>
            <AppText type={TextType.SNORMAL} style={styles.closeText}>
              {common.closeText}
            </AppText>
          </View>
          <BottomSheetHeader
            toggleSnapPoint={close}
            accessibilityLabel={common.closeText}
            containerStyle={styles.strip}
            snapPointStyle={styles.bar}
          />
        </>
      }
      onDismiss={onClose}
      backdropColor="#00000080"
      backdropOpacity={1}
    >
      <View style={[styles.sheet, { paddingBottom: useInsets().bottom + 12 }]}>
        <ScrollView contentContainerStyle={styles.card}>
          <AppText type={TextType.SSEMIBOLD} accessibilityRole="header" style={[styles.label, styles.title]}>
            {activity.question_n}
          </AppText>
          <View style={styles.marks}>
            {questionsList.map(({ questionId, questionNumber, isCorrect }) => {
              const isCurrent = questionId === currentQuestion.id;
              const judged = isCorrect ? RIGHT : WRONG;
              return (
                <View
                  key={questionNumber}
                  style={[styles.mark, { backgroundColor: isCurrent ? Theme.WHITE : judged }]}
                >
                  <AppText type={TextType.SNORMAL} style={{ color: isCurrent ? '#384359' : Theme.WHITE }}>
                    {questionNumber}
                  </AppText>
                </View>
              );
            })}
          </View>
        </ScrollView>
        <View style={styles.line} />
        <View style={styles.legend}>
          <Legend color={RIGHT} text={activity.quiz.correct} />
          <Legend color={WRONG} text={activity.quiz.wrong} />
          <Legend color={Theme.WHITE} text={quizRevamp.current} />
        </View>
      </View>
    </SnapSheet>
  );
}

const { Theme } = CurrentTheme;
const GROUND = '#CCDDF8';

const styles = AppStyleSheet.create({
  closing: {
    position: 'absolute',
    top: -48,
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: 18,
    borderColor: Theme.WHITE,
    pointerEvents: 'none',
  },
  closeText: { color: Theme.WHITE },
  strip: { borderTopStartRadius: 30, borderTopEndRadius: 30, backgroundColor: GROUND },
  bar: { backgroundColor: Theme.WHITE },
  sheet: { flex: 1, paddingHorizontal: 16, gap: 12, backgroundColor: GROUND },
  card: { gap: 12, padding: 16, borderRadius: 12, backgroundColor: Theme.WHITE },
  marks: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  mark: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    // Without a border, the current question's white circle would be invisible on the white card.
    borderWidth: 1,
    borderColor: '#EAEAEA',
  },
  line: { height: 1, backgroundColor: '#FFFFFF66' },
  legend: { flexDirection: 'row', justifyContent: 'center', gap: 20 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 12, height: 12, borderRadius: 6 },
  label: { color: '#4E5C77' },
  // The text starts with a small letter, because it is also used after numbers.
  title: { textTransform: 'capitalize' },
});
