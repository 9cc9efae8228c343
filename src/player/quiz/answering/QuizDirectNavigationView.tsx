import type { RefObject } from 'react';
import { FlatList, useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { QuizQuestionAnswer } from '../../../models/quiz/QuizQuestionAnswer';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { BoxButton, boxButtonRow } from '../../../ui/dialogs/BoxButton';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import { ActivityPlayerHelpers } from '../../ActivityPlayerHelpers';

interface QuizDirectNavigationViewProps {
  forwardedRef: RefObject<ModalBoxHandle | null>;
  quizQuestionAnswers: QuizQuestionAnswer[];
  /** An unanswered question opens only if the answer before it is final. */
  isNavigationDisabledForUnAnswered: boolean;
  /** Gets the question's position, from 0. */
  onNavigateToSelectedQuestion: (index: number) => void;
}

const AnswerIcon = ({ isAnswered }: { isAnswered: boolean }) => (
  <View style={styles.icon}>
    <AppImage
      fontIcon
      renderOnlyIcon
      source={isAnswered ? ImageAssets.answeredIcon : ImageAssets.unAnsweredIcon}
      size={isAnswered ? 14 : 16}
      tintColor={isAnswered ? CurrentTheme.Theme.ANSWERED_ICON : CurrentTheme.Theme.WARNING}
    />
  </View>
);

const Counter = ({ isAnswered, text }: { isAnswered: boolean; text: string }) => (
  <View style={styles.counter}>
    <AnswerIcon isAnswered={isAnswered} />
    <AppText type={TextType.SSEMIBOLD}>{text}</AppText>
  </View>
);

/** Lists the questions of a quiz, shows which ones are answered, and opens the one that is pressed. */
export function QuizDirectNavigationView(props: QuizDirectNavigationViewProps) {
  const { forwardedRef, quizQuestionAnswers: questions } = props;
  const { height } = useWindowDimensions();
  const { activity, common } = CurrentLanguage.Language;
  const { quiz } = activity;
  const [answered, unanswered] = ActivityPlayerHelpers.getAnsweredAndUnAnsweredQuestions(questions);

  const isNavigationDisabled = (question: QuizQuestionAnswer, index: number) =>
    props.isNavigationDisabledForUnAnswered &&
    !question.isAnswered() &&
    !questions[index - 1]?.isAnswerSaved();
  const close = () => forwardedRef.current?.close();

  return (
    <AppModalBox
      ref={forwardedRef}
      swipeToClose
      backButtonClose
      style={[styles.box, { maxHeight: height * 0.8 }]}
    >
      <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.title}>
        {fillTerms(quiz.totalQuestions, { count: questions.length })}
      </AppText>
      <View style={styles.counters}>
        <Counter isAnswered text={fillTerms(quiz.answeredCount, { count: answered.length })} />
        <Counter isAnswered={false} text={fillTerms(quiz.unAnsweredCount, { count: unanswered.length })} />
      </View>
      <FlatList
        data={questions}
        keyExtractor={(question) => question.getQuestionId()}
        style={styles.list}
        renderItem={({ item: question, index }) => {
          const isAnswered = question.isAnswered();
          const label = fillTerms(quiz.unAnsweredQuestionCount, { count: index + 1 });
          return (
            <Touchable
              onPress={() => {
                close();
                props.onNavigateToSelectedQuestion(index);
              }}
              disabled={isNavigationDisabled(question, index)}
              accessibilityLabel={`${label}, ${isAnswered ? quiz.answered : quiz.unanswered}`}
              style={styles.row}
              testID={`quiz-question-${index + 1}`}
            >
              <AnswerIcon isAnswered={isAnswered} />
              <AppText type={TextType.SNORMAL}>{label}</AppText>
            </Touchable>
          );
        }}
      />
      <View style={styles.foot}>
        <BoxButton title={common.closeText} onPress={close} />
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '80%', maxWidth: 480, borderRadius: 10 },
  title: { paddingTop: 16, textAlign: 'center', color: Theme.TEXTCOLOR },
  counters: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    gap: 8,
    height: 47,
    paddingHorizontal: 16,
  },
  counter: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 6 },
  icon: { width: 18, alignItems: 'center' },
  list: { flexGrow: 0, flexShrink: 1 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: 50,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderColor: Theme.PALEGREY,
  },
  foot: { ...boxButtonRow, padding: 12 },
});
