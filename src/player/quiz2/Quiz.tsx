import { useRef } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../../core/theme/CommonStyles';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { LoadingMask } from '../../ui/LoadingMask';
import { SVGView } from '../../ui/pictures/SVGView';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { ActivityUpdateAnalyticsView } from '../analytics/ActivityUpdateAnalyticsView';
import { useNeededBox } from '../useNeededBox';
import { AlertModal, AlertModalType } from './controls/AlertModal';
import { AnimatedButton, AnimatedButtonType } from './controls/AnimatedButton';
import { BackButton } from './controls/BackButton';
import { QuizLayout } from './controls/QuizLayout';
import { useQuiz } from './flow/useQuiz';
import { InstructionView } from './instructions/InstructionView';
import { LanguageSelectionModal } from './language/LanguageSelectionModal';
import { QuestionView } from './question/QuestionView';
import { ViewType } from './quizTypes';
import { QuizResultView } from './result/QuizResultView';
import { QuizV2Provider } from './state/QuizV2Provider';
import { QuizV2CommonStyles } from './theme/QuizV2CommonStyles';
import { ThemeProvider, useTheme } from './theme/ThemeProvider';

function DeviceWarning({ onClose }: { onClose: () => void }) {
  const modalRef = useRef<ModalBoxHandle>(null);
  useNeededBox(true, () => modalRef.current?.open());
  const { common, quizRevamp } = CurrentLanguage.Language;
  return (
    <AlertModal
      forwardedRef={modalRef}
      alertType={AlertModalType.Waring}
      message={quizRevamp.alert.anotherDeviceProgressWarning}
      primaryButtonText={common.okay}
      onPrimaryButtonClick={() => {
        modalRef.current?.close();
        onClose();
      }}
    />
  );
}

function FailureView({ onRetry }: { onRetry: () => void }) {
  const { alert, retryText } = CurrentLanguage.Language.common;
  return (
    <View style={styles.failure}>
      <SVGView source={SvgAssets.pugVIEW} width={EMPTY_VIEW_SVG_WIDTH} height={EMPTY_VIEW_SVG_HEIGHT} />
      <AppText type={TextType.NORMAL} style={[styles.message, { color: useTheme().colors.textColor }]}>
        {AppHelper.getOnlineStatus() ? alert.somethingWentWrong : alert.offlineMessage}
      </AppText>
      <AnimatedButton
        type={AnimatedButtonType.Primary}
        title={retryText}
        onPress={onRetry}
        testID="themed-quiz-retry"
      />
    </View>
  );
}

function QuizScreen(player: ActivityPlayerProps) {
  const { colors } = useTheme();
  const quiz = useQuiz(player);
  const { onLeave } = quiz;
  const { loadingMaskContainer, loadingMaskText } = QuizV2CommonStyles(colors);

  const showView = () => {
    switch (quiz.viewType) {
      case ViewType.InstructionView:
        return (
          <InstructionView
            onBack={onLeave}
            onStart={() => void quiz.onStartQuiz()}
            isStarting={quiz.isStarting}
          />
        );
      case ViewType.QuestionsView:
        return <QuestionView onBack={onLeave} />;
      case ViewType.ResultView:
        return <QuizResultView onBack={onLeave} />;
      case ViewType.Alert:
        return <DeviceWarning onClose={onLeave} />;
      case ViewType.LanguageSelection:
        return <LanguageSelectionModal onBack={onLeave} />;
      default:
        return null;
    }
  };
  return (
    <View style={styles.screen}>
      {quiz.isLoading ? (
        <LoadingMask
          text={CurrentLanguage.Language.quizRevamp.loading.quiz}
          color={colors.textColor}
          style={loadingMaskContainer}
          textStyle={loadingMaskText}
          testID="quiz-loading-mask"
        />
      ) : (
        <QuizLayout>
          {quiz.hasFailed ? (
            <>
              <BackButton onPress={onLeave} />
              <FailureView onRetry={quiz.retry} />
            </>
          ) : (
            showView()
          )}
        </QuizLayout>
      )}
      <ActivityUpdateAnalyticsView
        canShow={quiz.isLeaving}
        isThisTheLastActivityToComplete={player.isThisTheLastActivityToComplete}
      />
    </View>
  );
}

/** The themed quiz: one question at a time, with colours, sounds and vibrations of its own. */
export const Quiz = (player: ActivityPlayerProps) => (
  <ThemeProvider>
    <QuizV2Provider>
      <QuizScreen {...player} />
    </QuizV2Provider>
  </ThemeProvider>
);

const styles = AppStyleSheet.create({
  screen: { flex: 1 },
  failure: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 32 },
  message: { textAlign: 'center' },
});
