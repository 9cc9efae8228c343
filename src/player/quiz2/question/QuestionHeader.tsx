import { useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { AppText, TextType } from '../../../ui/AppText';
import type { SnapSheetHandle } from '../../../ui/dialogs/SnapSheet';
import { BottomSheet } from '../controls/BottomSheet';
import { TouchableRipple } from '../controls/TouchableRipple';
import { TurningArrow } from '../controls/TurningArrow';
import { SectionSelectionView } from '../sections/SectionSelectionView';
import { useQuizStore } from '../state/QuizV2Provider';
import { useTheme } from '../theme/ThemeProvider';

/** Shows the current section and question, and opens the list of all questions. */
export function QuestionHeader() {
  const { questionViewState, quizBaseState } = useQuizStore().state;
  const { activeSectionTitle, questions, activeQuestionIndex, sections } = questionViewState;
  const bottomSheetModalRef = useRef<SnapSheetHandle>(null);
  const [isOpen, setOpen] = useState(false);
  const color = { color: useTheme().colors.textColor };
  const hasTitle = !quizBaseState.quizSettings.hideSection && sections.length !== 1;

  const onOpenBottomSheet = () => {
    setOpen(true);
    bottomSheetModalRef.current?.present();
  };
  const onCloseBottomSheet = () => {
    setOpen(false);
    bottomSheetModalRef.current?.dismiss();
  };
  return (
    <View style={styles.row}>
      <AppText type={TextType.SSEMIBOLD} numberOfLines={2} style={[styles.title, color]}>
        {hasTitle ? activeSectionTitle : ''}
      </AppText>
      <TouchableRipple
        uniqueKey="question-picker"
        onPress={onOpenBottomSheet}
        aria-expanded={isOpen}
        containerStyle={styles.button}
        touchableStyle={styles.area}
      >
        <AppText type={TextType.SNORMAL} style={color}>
          {CurrentLanguage.Language.quizRevamp.question}
        </AppText>
        <AppText type={TextType.SNORMAL} style={[styles.position, color]}>
          {`${activeQuestionIndex + 1}/${questions.length}`}
        </AppText>
        <TurningArrow isUp={isOpen} />
      </TouchableRipple>
      <BottomSheet bottomSheetModalRef={bottomSheetModalRef} onClose={() => setOpen(false)}>
        <SectionSelectionView onCloseBottomSheet={onCloseBottomSheet} />
      </BottomSheet>
    </View>
  );
}

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    marginHorizontal: 16,
    marginVertical: 12,
  },
  title: { flexShrink: 1 },
  button: { borderRadius: 21 },
  area: { paddingHorizontal: 16 },
  position: { marginHorizontal: 8 },
});
