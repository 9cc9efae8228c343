import type { RefObject } from 'react';
import { Image, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { AppSVG } from '../../../ui/pictures/AppSVG';
import type { VerticalCarouselHandle } from '../../carousel/VerticalCarousel';
import { pointsText } from '../../frame/points';
import type { FlashcardActivity } from '../deck/FlashcardActivity';
import type { FlashcardQuestionResponse } from '../deck/FlashcardQuestionResponse';

interface FlashcardQuizScorecardViewProps {
  flashcardActivity: FlashcardActivity;
  verticalCarouselRef: RefObject<VerticalCarouselHandle | null>;
}

interface ColumnProps {
  icon: string;
  name: string;
  color: string;
  responses: FlashcardQuestionResponse[];
  total: number;
  hasScore: boolean;
}

const pointsOf = (responses: FlashcardQuestionResponse[]) =>
  pointsText(responses.reduce((sum, response) => sum + response.getScore(), 0));

const Column = ({ icon, name, color, responses, total, hasScore }: ColumnProps) => (
  <View style={styles.column}>
    <View style={styles.count}>
      <AppImage fontIcon renderOnlyIcon source={icon} size={24} tintColor={color} accessibilityLabel={name} />
      <AppText type={TextType.BOLD}>{`${responses.length} / ${total}`}</AppText>
    </View>
    {hasScore && (
      <AppText type={TextType.NORMAL}>
        <AppText type={TextType.BOLD}>{pointsOf(responses)}</AppText>
        {CurrentLanguage.Language.activity.flashcard.scorecard.points}
      </AppText>
    )}
  </View>
);

/** The last card of a deck with questions: the result, or a button that leads to an unanswered question. */
export function FlashcardQuizScorecardView(props: FlashcardQuizScorecardViewProps) {
  const { flashcardActivity, verticalCarouselRef } = props;
  const { flashcard, quiz } = CurrentLanguage.Language.activity;
  const [openPage] = flashcardActivity.getUnansweredPages(true);
  if (openPage) {
    return (
      <View style={styles.page}>
        <AppText type={TextType.NORMAL} style={styles.text}>
          {flashcard.completeQuizToProceed}
        </AppText>
        <AppButton
          buttonNeutral
          title={flashcard.goToUnansweredQuiz}
          textType={TextType.SEMIBOLD}
          onPress={() => verticalCarouselRef.current?.scrollBy(openPage.pageSequence - 1)}
          testID="flashcard-open-question"
        />
      </View>
    );
  }
  const responses = flashcardActivity.getAllQuestionResponses();
  const answered = responses.filter((response) => response.isAnswered());
  const right = answered.filter(({ isCorrect }) => isCorrect);
  const wrong = answered.filter(({ isCorrect }) => !isCorrect);
  const isSuccess = right.length >= wrong.length;
  const hasScore = flashcardActivity.hasScore();
  const { SUCCESS, ALERT } = CurrentTheme.Theme;
  const column = { total: responses.length, hasScore };
  return (
    <View style={styles.page}>
      {isSuccess && (
        <Image
          source={ImageAssets.leaderboardTopUserBackgroundColor}
          resizeMode="cover"
          style={styles.confetti}
        />
      )}
      <AppText type={TextType.XLBOLD} numberOfLines={1} accessibilityRole="header">
        {hasScore ? flashcard.scorecard.youScored : flashcard.scorecard.yourAnswers}
      </AppText>
      {hasScore && (
        <View style={styles.score}>
          <AppText type={TextType.LBOLD} numberOfLines={1} style={styles.points} testID="flashcard-score">
            {pointsOf(answered)}
          </AppText>
        </View>
      )}
      <AppSVG
        source={isSuccess ? SvgAssets.quizResultVIEW : SvgAssets.quizFailVIEW}
        width={190}
        height={190}
      />
      <AppText type={TextType.SEMIBOLD}>{quiz.yourResult}</AppText>
      <View style={styles.columns}>
        <Column
          {...column}
          icon={ImageAssets.correctSVG2}
          name={quiz.correct}
          color={SUCCESS}
          responses={right}
        />
        <View style={styles.line} />
        <Column {...column} icon={ImageAssets.wrongSVG2} name={quiz.wrong} color={ALERT} responses={wrong} />
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    padding: 20,
    borderRadius: 5,
    overflow: 'hidden',
    backgroundColor: Theme.WHITE,
  },
  text: { textAlign: 'center' },
  confetti: { position: 'absolute', top: 0, start: 0, end: 0, height: 200, pointerEvents: 'none' },
  score: {
    width: 80,
    height: 80,
    borderRadius: 40,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  points: { color: Theme.WHITE },
  columns: { flexDirection: 'row' },
  column: { width: 105, alignItems: 'center', gap: 4 },
  count: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  line: { width: 1, backgroundColor: Theme.GREY },
});
