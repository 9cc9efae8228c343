import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { QuizQuestionAnswer } from '../../../models/quiz/QuizQuestionAnswer';
import type { QuizSettings } from '../../../models/quiz/QuizSettings';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { pointsText } from '../../frame/points';
import { type DifficultyLevelRow, scoreSections } from './scoreSections';

const Count = ({ icon, color, text }: { icon: string; color: string; text: string }) => (
  <View style={styles.count}>
    <AppImage fontIcon renderOnlyIcon source={icon} size={24} tintColor={color} />
    <AppText type={TextType.XSNORMAL} numberOfLines={1} style={styles.countText}>
      {text}
    </AppText>
  </View>
);

function Level({ level }: { level: DifficultyLevelRow }) {
  const { quiz } = CurrentLanguage.Language.activity;
  const { ALERT, SUCCESS, WARNING2 } = CurrentTheme.Theme;
  return (
    <View style={styles.level}>
      <View style={styles.line}>
        <AppText type={TextType.SSEMIBOLD}>{`${level.text} - ${level.totalCount}`}</AppText>
        <AppText type={TextType.SSEMIBOLD} numberOfLines={1} adjustsFontSizeToFit style={styles.score}>
          {fillTerms(quiz.scoreWithScoreText, { score: pointsText(level.score) })}
        </AppText>
      </View>
      <View style={styles.line}>
        <Count icon={ImageAssets.correctSVG2} color={SUCCESS} text={`${level.rightCount} ${quiz.correct}`} />
        <Count
          icon={ImageAssets.skippedFill2}
          color={WARNING2}
          text={`${level.unansweredCount} ${quiz.skipped}`}
        />
        <Count icon={ImageAssets.wrongSVG2} color={ALERT} text={`${level.wrongCount} ${quiz.wrong}`} />
      </View>
    </View>
  );
}

interface ScoreBreakupProps {
  questions: QuizQuestionAnswer[];
  quizSettings: QuizSettings;
}

/** The score by section and difficulty. */
export const ScoreBreakup = ({ questions, quizSettings }: ScoreBreakupProps) =>
  scoreSections(questions, quizSettings).map(({ name, levels }) => (
    <View key={name} style={styles.section}>
      <AppText type={TextType.SEMIBOLD} numberOfLines={1}>
        {name}
      </AppText>
      <View style={styles.table}>
        {levels.map((level) => (
          <Level key={level.text} level={level} />
        ))}
      </View>
    </View>
  ));

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  section: { alignSelf: 'stretch', gap: 8, marginBottom: 8 },
  table: {
    borderWidth: 1,
    borderBottomWidth: 0,
    borderRadius: 8,
    borderColor: Theme.BORDER,
    backgroundColor: Theme.WHITE,
    overflow: 'hidden',
  },
  level: { gap: 8, padding: 12, borderBottomWidth: 1, borderColor: Theme.BORDER },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  score: { maxWidth: 100, color: Theme.PRIMARYCOLOR },
  count: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 4 },
  countText: { flexShrink: 1, color: Theme.TEXTCOLORTWO },
});
