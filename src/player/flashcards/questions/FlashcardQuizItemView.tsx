import { type ComponentRef, useContext, useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { CountDownTimer } from '../../../ui/CountDownTimer';
import { readingColumn } from '../../../ui/columns';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { DynamicHeightModalView } from '../../../ui/dialogs/DynamicHeightModalView';
import { takeLostFocus } from '../../../ui/dialogs/returnFocus';
import { afterInteractions } from '../../../ui/interactions';
import { LoadingMask } from '../../../ui/LoadingMask';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { useInView } from '../../../ui/useInView';
import { useCardScroller } from '../../carousel/useCardScroller';
import { HEADER_HEIGHT } from '../../frame/ActivityHeader';
import { FlashcardQuestion } from '../deck/FlashcardQuestion';
import { FlashcardActivityMetaDataContext } from '../FlashcardActivityMetaDataContext';
import type { FlashcardPageViewProps } from '../FlashcardPageView';
import { FlashcardHTMLView } from '../items/FlashcardHTMLView';
import type { ImageLoadingCallbacks } from '../useImageLoading';
import { FlashcardQuizCompletionView } from './FlashcardQuizCompletionView';
import { FlashcardQuizMatchView } from './FlashcardQuizMatchView';
import { FlashcardQuizNormalItemView } from './FlashcardQuizNormalItemView';
import { FlashcardQuizResultInfoSection } from './FlashcardQuizResultInfoSection';
import { useQuizCard } from './useQuizCard';

const { REATTEMPT_QUIZ } = FlashcardQuestion.ALERT_TYPES;

/** A card with a question, its countdown, and the result of the answer. */
export function FlashcardQuizItemView(props: FlashcardPageViewProps & ImageLoadingCallbacks) {
  const { flashcardPage, isCurrentPage, onLoadStart, onLoad } = props;
  const { pageMetaData } = flashcardPage;
  const question = pageMetaData.questionConfig!;
  const { themeColor, themeBackgroundColor, infoIconModalVisible } = useContext(
    FlashcardActivityMetaDataContext,
  );
  const scroller = useCardScroller();
  const isInView = useInView();
  const quiz = useQuizCard(props);
  const { isAnswered, isSubmittingQuiz, matchCorrectAnswers } = quiz;
  const card = useRef<ComponentRef<typeof View>>(null);
  const explanation = useRef<ModalBoxHandle>(null);
  const rightAnswers = useRef<ModalBoxHandle>(null);

  const cancelExplanation = useRef<(() => void) | undefined>(undefined);
  useEffect(() => () => cancelExplanation.current?.(), []);
  const explain = useEffectEvent(() => isCurrentPage && isInView && explanation.current?.open());
  const grouped = flashcardPage.getQuestionAndOptionsForNormalQuiz();
  const hasWrongMatches = matchCorrectAnswers.some(({ isCorrect }) => !isCorrect);
  const hasTime = !isAnswered && question.getDuration() > 0 && !infoIconModalVisible;
  const { activity, common } = CurrentLanguage.Language;
  return (
    <View ref={card} tabIndex={-1} style={[styles.card, !props.isFirstPage && styles.belowHeader]}>
      <ScrollView
        bounces={false}
        overScrollMode="never"
        {...scroller}
        nestedScrollEnabled={isCurrentPage && scroller.nestedScrollEnabled}
        contentContainerStyle={[styles.content, hasTime && styles.aboveTime]}
      >
        {question.getIsMatchOptions() ? (
          <FlashcardQuizMatchView
            key={String(isAnswered)}
            questionItems={grouped.question}
            sourceItems={quiz.sources}
            destinationItems={quiz.destinations}
            pageMetaData={pageMetaData}
            isAnswered={isAnswered}
            matchCorrectAnswers={matchCorrectAnswers}
            matches={quiz.matches}
            onUpdateUserMatchOption={quiz.onUpdateUserMatchOption}
            onLoadStart={onLoadStart}
            onLoad={onLoad}
          />
        ) : (
          <FlashcardQuizNormalItemView
            groupedItemsInAPage={grouped}
            correctOptions={pageMetaData.getCorrectOption()}
            userAnswer={quiz.userAnswer}
            isAnswered={isAnswered}
            onUpdateUserOption={quiz.onUpdateUserOption}
            pageMetaData={pageMetaData}
            onLoadStart={onLoadStart}
            onLoad={onLoad}
          />
        )}
        {(!isAnswered || isSubmittingQuiz) && (
          <AppButton
            buttonNeutral
            title={common.submit}
            onPress={quiz.submit}
            disabled={!quiz.canSubmit || isAnswered}
            showSpinner={isSubmittingQuiz}
            spinnerColor={themeColor}
            textStyle={{ color: themeColor }}
            containerStyle={[
              styles.submit,
              { backgroundColor: themeBackgroundColor, borderColor: themeColor },
              !quiz.canSubmit && styles.faded,
            ]}
            touchableStyle={styles.submitPlace}
            testID="flashcard-submit"
          />
        )}
      </ScrollView>
      <View style={styles.actions}>
        {hasWrongMatches && (
          <AppButton
            buttonNeutral
            title={activity.flashcard.scorecard.rightAnswers}
            textType={TextType.BOLD}
            textStyle={styles.rightAnswersText}
            containerStyle={styles.rightAnswers}
            onPress={() => rightAnswers.current?.open()}
            testID="flashcard-right-answers"
          />
        )}
        {isAnswered && question.hasExplanation() && (
          <AppButton
            buttonNeutral
            title={activity.quiz.viewExplanation}
            textType={TextType.BOLD}
            onPress={() => explanation.current?.open()}
            testID="flashcard-explanation"
          />
        )}
      </View>
      {hasTime && (
        <CountDownTimer
          key={quiz.countdown}
          countDownDuration={question.getDuration() * 1000}
          canPauseCountDown={!isCurrentPage || isSubmittingQuiz}
          onCountDownComplete={quiz.timeOut}
          containerStyle={styles.time}
        />
      )}
      {hasWrongMatches && (
        <DynamicHeightModalView forwardedRef={rightAnswers} modalProps={{ backdropOpacity: 0.3 }}>
          <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.heading}>
            {activity.quiz.rightAnswers}
          </AppText>
          <FlashcardQuizResultInfoSection matchCorrectAnswers={matchCorrectAnswers} />
        </DynamicHeightModalView>
      )}
      {isAnswered && question.hasExplanation() && (
        <DynamicHeightModalView forwardedRef={explanation}>
          <FlashcardHTMLView html={question.getExplanation()} />
        </DynamicHeightModalView>
      )}
      <FlashcardQuizCompletionView
        isOpen={quiz.isResultOpen && isInView}
        pageMetaData={pageMetaData}
        alertType={quiz.alertType}
        onReAttemptQuiz={quiz.reattempt}
        onRejectReattemptQuiz={quiz.rejectReattempt}
        onClosed={() => {
          // If the box has closed only because another screen covers it, it comes back later: an offer of
          // another attempt still needs an answer.
          if (!isInView) return;
          quiz.closeResult();
          // The submit button had the focus, and is gone.
          takeLostFocus(card.current);
          if (quiz.alertType !== REATTEMPT_QUIZ) cancelExplanation.current = afterInteractions(explain);
        }}
      />
      {!isAnswered && !isCurrentPage && <LoadingMask style={styles.cover} />}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { flex: 1, outlineStyle: 'solid', outlineWidth: 0 },
  belowHeader: { paddingTop: HEADER_HEIGHT - 10 },
  // Fills the scroll view: Android reports no end of a drag that begins below its content.
  content: { ...readingColumn, flexGrow: 1 },
  aboveTime: { paddingBottom: 140 },
  submitPlace: { alignSelf: 'center', marginVertical: 16 },
  submit: { width: 150, borderWidth: 1 },
  faded: { opacity: 0.5 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  rightAnswers: {
    height: 40,
    borderTopStartRadius: 8,
    borderTopEndRadius: 8,
    backgroundColor: 'transparent',
    elevation: 0,
    shadowOpacity: 0,
  },
  rightAnswersText: { color: Theme.PRIMARYCOLOR },
  time: {
    position: 'absolute',
    // Stay above the snackbar which says that the question has to be answered.
    bottom: 80,
    end: 16,
    width: 50,
    height: 50,
    borderRadius: 25,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW2,
    shadowOffset: { width: 0, height: 1 },
    shadowRadius: 4,
    shadowOpacity: 1,
    elevation: 5,
    pointerEvents: 'none',
  },
  heading: { textAlign: 'center', color: Theme.PRIMARYCOLOR },
  cover: { ...StyleSheet.absoluteFill, backgroundColor: Theme.WHITE },
});
