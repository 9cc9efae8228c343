import type { RefObject } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { BoxButton, boxButtonRow } from '../../../ui/dialogs/BoxButton';
import { AppSVG } from '../../../ui/pictures/AppSVG';

interface QuizSubmitConfirmationViewProps {
  forwardedRef: RefObject<ModalBoxHandle | null>;
  /** While the quiz is being handed in, the box neither opens nor closes. */
  isSavingQuiz: boolean;
  onSubmit: () => void;
  onCancel: () => void;
  /** Positions, from 1. */
  unansweredQuestions: number[];
}

function messageOf(unanswered: number[]): string {
  const { quiz } = CurrentLanguage.Language.activity;
  const { unansweredQuestion, unansweredQuestions, submitConfirmation } = quiz;
  if (unanswered.length === 0) return submitConfirmation;
  const missing =
    unanswered.length === 1
      ? fillTerms(unansweredQuestion, { unansweredQuestion: unanswered[0] })
      : fillTerms(unansweredQuestions, { unansweredQuestions: unanswered.join(', ') });
  return missing + submitConfirmation;
}

/** Asks before a quiz is handed in, and names what is still open. */
export function QuizSubmitConfirmationView(props: QuizSubmitConfirmationViewProps) {
  const { isSavingQuiz } = props;
  const { activity, common } = CurrentLanguage.Language;
  return (
    <AppModalBox
      ref={props.forwardedRef}
      isDisabled={isSavingQuiz}
      swipeToClose
      backButtonClose
      backdropPressToClose
      style={styles.box}
    >
      <AppSVG source={SvgAssets.question} width={120} height={120} />
      <AppText type={TextType.SNORMAL} style={styles.message}>
        {messageOf(props.unansweredQuestions)}
      </AppText>
      <View style={styles.buttons}>
        <BoxButton
          title={isSavingQuiz ? activity.quiz.saving : common.yesText}
          disabled={isSavingQuiz}
          onPress={props.onSubmit}
          testID="quiz-submit-yes"
        />
        <BoxButton
          look="outlined"
          title={common.noText}
          disabled={isSavingQuiz}
          onPress={props.onCancel}
          testID="quiz-submit-no"
        />
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: {
    width: '80%',
    maxWidth: 480,
    alignItems: 'center',
    gap: 16,
    padding: 20,
    borderRadius: 15,
    backgroundColor: Theme.BACKGROUNDCOLOR,
  },
  message: { textAlign: 'center', color: Theme.BLACK },
  buttons: { ...boxButtonRow, alignSelf: 'stretch' },
});
