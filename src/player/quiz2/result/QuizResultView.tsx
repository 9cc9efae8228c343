import { type ComponentRef, useEffect, useRef } from 'react';
import { View } from 'react-native';
import happyFanfare from '../../../../assets/sounds/happy_fanfare.mp3';
import softFail from '../../../../assets/sounds/soft_fail.mp3';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { AppText, TextType } from '../../../ui/AppText';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { useAnnouncement } from '../../../ui/useAnnouncement';
import { AnimatedButton, AnimatedButtonType } from '../controls/AnimatedButton';
import { BackButton } from '../controls/BackButton';
import { playSound } from '../playSound';
import { ViewType } from '../quizTypes';
import { useQuizSettings, useQuizStore } from '../state/QuizV2Provider';
import { questionViewSliceActions } from '../state/questionViewSlice';
import { quizBaseSliceActions } from '../state/quizBaseSlice';
import { useTheme } from '../theme/ThemeProvider';
import { QuizAttemptResult } from './QuizAttemptResult';
import { QuizScoreCard } from './QuizScoreCard';
import { QuizScoreCircle } from './QuizScoreCircle';
import { readResult, titleOf } from './resultRules';

/** The button beside the one that goes back: offers another attempt, otherwise a review of the questions. */
function useFurtherStep() {
  const { state, dispatch } = useQuizStore();
  const { submitAllResponse, questions } = state.questionViewState;
  const { isRevealAnswer, isRevealCorrectness } = useQuizSettings();
  const { visibilityOfReAttemptButton, visibilityOfReviewButton, leftAttempts } = submitAllResponse;
  const { reAttempt, reviewQuestions } = CurrentLanguage.Language.quizRevamp.result;
  if (visibilityOfReAttemptButton) {
    return {
      title: fillTerms(reAttempt, { reAttemptCount: leftAttempts ?? 0 }),
      onPress: () => dispatch(quizBaseSliceActions.updateViewType(ViewType.InstructionView)),
    };
  }
  if (!visibilityOfReviewButton) return null;
  return {
    title: reviewQuestions,
    onPress: () => {
      const currentQuestionId = questions[0]?.questionId ?? '';
      dispatch(
        questionViewSliceActions.updateActiveQuestionId({
          currentQuestionId,
          isRevealAnswer,
          isRevealCorrectness,
        }),
      );
      dispatch(quizBaseSliceActions.toggleIsReviewQuestions(true));
      dispatch(quizBaseSliceActions.updateViewType(ViewType.QuestionsView));
    },
  };
}

export function QuizResultView({ onBack }: { onBack: () => void }) {
  const { questionViewState, quizBaseState } = useQuizStore().state;
  const { submitAllResponse } = questionViewState;
  const { isMarkAsComplete, isReviewQuestions } = quizBaseState;
  const result = readResult(submitAllResponse);
  const { main, showResults, isFail } = result;
  const color = { color: useTheme().colors.textColor };
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const isToEnd = useRef(false);
  const further = useFurtherStep();
  const texts = CurrentLanguage.Language.quizRevamp.result;

  useAnnouncement(showResults ? `${titleOf(result)} ${main.scoreRate ?? 0}%` : titleOf(result));

  const hasSound = isMarkAsComplete && !isReviewQuestions;
  useEffect(() => (hasSound ? playSound(isFail ? softFail : happyFanfare) : undefined), [hasSound, isFail]);

  return (
    <View style={styles.screen}>
      <BackButton uniqueKey={1706595514252} onPress={onBack} />
      <ScrollView
        ref={scroller}
        showsVerticalScrollIndicator={false}
        style={styles.scroller}
        contentContainerStyle={styles.column}
        onContentSizeChange={() => {
          if (isToEnd.current) scroller.current?.scrollToEnd({ animated: true });
        }}
      >
        <AppText type={TextType.LSEMIBOLD} accessibilityRole="header" style={[styles.title, color]}>
          {titleOf(result)}
        </AppText>
        <QuizScoreCircle
          percentage={main.scoreRate}
          score={main.score}
          maxScore={main.maxScore}
          showResults={showResults}
          isFail={isFail}
        />
        {showResults && (
          <>
            <AppText type={TextType.BOLD} accessibilityRole="header" style={color}>
              {texts.yourScore}
            </AppText>
            <QuizScoreCard lastAttemptedResult={main} />
            <QuizAttemptResult
              summaryResult={submitAllResponse.summaryResult ?? []}
              onOpen={() => {
                isToEnd.current = true;
              }}
              onClose={() => {
                isToEnd.current = false;
                scroller.current?.scrollTo({ y: 0, animated: true });
              }}
            />
          </>
        )}
      </ScrollView>
      <View style={styles.footer}>
        {further && (
          <AnimatedButton
            type={AnimatedButtonType.Secondary}
            {...further}
            numberOfLines={2}
            containerStyle={styles.button}
            testID="themed-quiz-further"
          />
        )}
        <AnimatedButton
          type={AnimatedButtonType.Primary}
          title={fillTerms(texts.backToModule)}
          numberOfLines={2}
          onPress={onBack}
          containerStyle={styles.button}
          testID="themed-quiz-leave"
        />
      </View>
    </View>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1 },
  scroller: { flex: 1 },
  column: { alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingBottom: 16 },
  title: { textAlign: 'center' },
  footer: { flexDirection: 'row', gap: 16, padding: 16 },
  button: { flex: 1 },
});
