import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { SVGView } from '../../../ui/pictures/SVGView';
import { useTheme } from '../theme/ThemeProvider';

interface QuizScoreCircleProps {
  percentage?: number;
  score?: number;
  maxScore?: number;
  showResults?: boolean;
  isFail?: boolean;
}

const art = {
  fail: {
    left: SvgAssets.scoreCardFailLeftElement,
    border: SvgAssets.scoreCardFailCircleBorder,
    circle: SvgAssets.scoreCardFailCircle,
    right: SvgAssets.scoreCardFailRightElement,
  },
  dark: {
    left: SvgAssets.scorecardLeftElementDark,
    border: SvgAssets.scoreCardCircleBorderDark,
    circle: SvgAssets.scoreCardCircleDark,
    right: SvgAssets.scoreCardRightElementDark,
  },
  light: {
    left: SvgAssets.scoreCardLeftElementLight,
    border: SvgAssets.scoreCardCircleBorderLight,
    circle: SvgAssets.scoreCardCircleLight,
    right: SvgAssets.scoreCardRightElementLight,
  },
};

/** The medallion with the score. */
export function QuizScoreCircle(props: QuizScoreCircleProps) {
  const { percentage, score, maxScore, showResults = true, isFail = false } = props;
  const { colors, isDark } = useTheme();
  const { left, border, circle, right } = art[isFail ? 'fail' : isDark ? 'dark' : 'light'];
  const color = { color: isDark ? colors.textColor : colors.buttonText };
  return (
    <View style={styles.row}>
      <SVGView source={left} />
      <View style={styles.medallion}>
        <SVGView source={border} containerStyle={styles.layer} />
        <SVGView source={circle} containerStyle={styles.layer} />
        {showResults ? (
          <>
            <AppText type={TextType.XXLBOLD} style={[styles.percentage, color]} testID="themed-quiz-score">
              {`${percentage ?? 0}%`}
            </AppText>
            <AppText type={TextType.SSEMIBOLD} style={color}>
              {fillTerms(CurrentLanguage.Language.quizRevamp.scoreOutOf, {
                score: score ?? 0,
                maxScore: maxScore ?? 0,
              })}
            </AppText>
          </>
        ) : (
          <SVGView source={SvgAssets.scoreCardTick} />
        )}
      </View>
      <SVGView source={right} />
    </View>
  );
}

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', alignSelf: 'stretch' },
  medallion: { width: 166, height: 166, alignItems: 'center', justifyContent: 'center' },
  layer: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  percentage: {
    fontSize: 28,
    textShadowColor: '#00000040',
    textShadowOffset: { width: 2, height: 4 },
    textShadowRadius: 3,
  },
});
