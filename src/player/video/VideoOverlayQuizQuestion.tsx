import { useRef, useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { SVGView } from '../../ui/pictures/SVGView';
import { useLiveText } from '../../ui/useAnnouncement';
import { useInsets } from '../../ui/useInsets';
import { useLater } from '../../ui/useLater';
import { QuizActivityItem } from '../quiz/question/QuizActivityItem';
import { useNeededBox } from '../useNeededBox';
import type { InteractiveAnswer } from './InteractiveAnswers';
import type { VideoInteractiveQuestion } from './VideoInteractiveQuestion';

interface VideoOverlayQuizQuestionProps {
  interactiveQuestion: VideoInteractiveQuestion;
  submitAnswerRemotely: (answer: InteractiveAnswer, questionId: number) => void;
  reWatchClip: () => void;
  /** Called when the question was answered correctly and its sheet has closed. */
  closeQuestion: () => void;
}

const PRAISE_STAYS = 3000;

const RightAnswer = () => {
  const { video } = CurrentLanguage.Language;
  useLiveText(`${video.brilliant} ${video.thatIsTheRightAnswer}`);
  return (
    <View style={styles.outcome} accessibilityLiveRegion="polite" testID="video-answer-right">
      <SVGView source={SvgAssets.quizHurryVIEW} width={250} height={250} />
      <AppText type={TextType.XLBOLD} style={styles.right}>
        {video.brilliant}
      </AppText>
      <AppText type={TextType.BOLD} style={styles.right}>
        {video.thatIsTheRightAnswer}
      </AppText>
      <AppText type={TextType.BOLD} style={styles.right}>
        {video.happyLearning}
      </AppText>
    </View>
  );
};

interface WrongAnswerProps {
  isLandscape: boolean;
  reWatchClip: () => void;
  retake: () => void;
}

const WrongAnswer = ({ isLandscape, reWatchClip, retake }: WrongAnswerProps) => {
  const { common, video } = CurrentLanguage.Language;
  useLiveText(`${video.oopsText} ${video.notTheRightAnswer}`);
  return (
    <View style={styles.outcome} accessibilityLiveRegion="polite" testID="video-answer-wrong">
      <View style={isLandscape ? styles.beside : styles.below}>
        <SVGView source={SvgAssets.quizOppsVIEW} width={250} height={isLandscape ? 180 : 250} />
        <View style={styles.texts}>
          <AppText type={TextType.XLBOLD} style={styles.wrong}>
            {video.oopsText}
          </AppText>
          <AppText type={TextType.BOLD} style={styles.wrong}>
            {video.notTheRightAnswer}
          </AppText>
          <AppText type={TextType.BOLD} style={styles.wrong}>
            {common.tryAgainText}
          </AppText>
        </View>
      </View>
      <AppButton
        buttonNeutral
        title={video.reWatchClip}
        textType={TextType.BOLD}
        onPress={reWatchClip}
        containerStyle={styles.button}
        testID="video-rewatch"
      />
      {!AppHelper.isGaskelBuzz() && (
        <AppButton
          buttonNeutral
          title={video.reTakeQuestion}
          textType={TextType.BOLD}
          onPress={retake}
          containerStyle={styles.button}
          testID="video-retake"
        />
      )}
    </View>
  );
};

/**
 * Asks a question over the stopped video. The video continues after the right answer, or the learner watches
 * the part before it again.
 */
export function VideoOverlayQuizQuestion(props: VideoOverlayQuizQuestionProps) {
  const { questionId, questionObject } = props.interactiveQuestion;
  const sheet = useRef<ModalBoxHandle>(null);
  const later = useLater();
  const [chosen, setChosen] = useState<number | null>(null);
  const [hasSubmittedAnswer, setHasSubmittedAnswer] = useState(false);
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useInsets();

  const isCorrect = chosen !== null && questionObject.isCorrectAnswer(chosen);
  const isSettled = hasSubmittedAnswer && isCorrect;
  useNeededBox(!isSettled, () => sheet.current?.open());
  const changeSelectedAnswer = (answer: number) => {
    setChosen(answer);
    setHasSubmittedAnswer(false);
  };
  const onSubmitQuiz = () => {
    if (chosen === null) return;
    setHasSubmittedAnswer(true);
    props.submitAnswerRemotely({ answer: chosen, isCorrect }, questionId);
    if (isCorrect) later(() => sheet.current?.close(), PRAISE_STAYS);
  };

  const renderStep = () => {
    if (chosen === null || !hasSubmittedAnswer) {
      return (
        <QuizActivityItem
          questionText={questionObject.question.itemText}
          questionObject={questionObject}
          participantMultiAnswers={{ answers: chosen === null ? [] : [chosen] }}
          questionIdentifier={0}
          selectionChange={changeSelectedAnswer}
          isFromVideoActivity
          shouldRevealExplanationByQuestion
          isAnswerSelected={chosen !== null}
          onSubmitQuiz={onSubmitQuiz}
        />
      );
    }
    return (
      <ScrollView bounces={false} contentContainerStyle={styles.fill}>
        {isCorrect ? (
          <RightAnswer />
        ) : (
          <WrongAnswer
            isLandscape={width > height}
            reWatchClip={props.reWatchClip}
            retake={() => setChosen(null)}
          />
        )}
      </ScrollView>
    );
  };
  return (
    <AppModalBox
      ref={sheet}
      position="bottom"
      swipeToClose={false}
      backdropPressToClose={false}
      onClosed={() => isSettled && props.closeQuestion()}
      style={[styles.sheet, { width, height, paddingTop: top, paddingBottom: bottom }]}
    >
      {renderStep()}
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  sheet: {
    borderTopStartRadius: 0,
    borderTopEndRadius: 0,
    justifyContent: 'flex-start',
    backgroundColor: Theme.BACKGROUNDCOLOR,
  },
  fill: { flexGrow: 1, justifyContent: 'center' },
  outcome: { alignItems: 'center', gap: 12, padding: 24 },
  below: { alignItems: 'center', gap: 12 },
  beside: { flexDirection: 'row', alignItems: 'center', gap: 24 },
  texts: { alignItems: 'center', gap: 6 },
  right: { textAlign: 'center', color: Theme.SUCCESS },
  wrong: { textAlign: 'center', color: Theme.ALERT },
  button: { width: 260, backgroundColor: Theme.ACCENTCOLOR, elevation: 0, shadowOpacity: 0 },
});
