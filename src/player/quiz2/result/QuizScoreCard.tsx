import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { AppText, TextType } from '../../../ui/AppText';
import type { AttemptSummary } from '../records';
import { QuizV2CommonStyles } from '../theme/QuizV2CommonStyles';
import { useTheme } from '../theme/ThemeProvider';

interface CountRowProps {
  count: number;
  label: string;
  points: string;
  color: string;
  pale: string;
}

function CountRow({ count, label, points, color, pale }: CountRowProps) {
  const { colors } = useTheme();
  const text = { color: colors.textColor };
  return (
    <View style={[styles.row, { backgroundColor: colors.scoreCardItem }]}>
      <View style={[styles.ring, { backgroundColor: pale, borderColor: color }]}>
        <AppText type={TextType.SSEMIBOLD} style={styles.count}>
          {String(count)}
        </AppText>
      </View>
      <AppText type={TextType.SNORMAL} style={[styles.label, text]}>
        {label}
      </AppText>
      <AppText type={TextType.SNORMAL} style={text}>
        {CurrentLanguage.Language.quizRevamp.result.score}
      </AppText>
      <View style={[styles.pill, { backgroundColor: color }]}>
        <AppText type={TextType.SSEMIBOLD} style={styles.points}>
          {points}
        </AppText>
      </View>
    </View>
  );
}

export function QuizScoreCard({ lastAttemptedResult: result }: { lastAttemptedResult: AttemptSummary }) {
  const { colors } = useTheme();
  const { questionAttempted, correct, inCorrect } = CurrentLanguage.Language.quizRevamp.result;
  const total = result.totalQuestions ?? 0;
  return (
    <View
      style={[
        styles.card,
        QuizV2CommonStyles(colors).shadow,
        { backgroundColor: colors.scoreCardBackground },
      ]}
    >
      <AppText type={TextType.SNORMAL} style={{ color: colors.textColor }}>
        {fillTerms(questionAttempted, { attempted: total - (result.unansweredCount ?? 0), total })}
      </AppText>
      <CountRow
        count={result.correctCount ?? 0}
        label={correct}
        points={`+${result.correctScore ?? 0}`}
        color={colors.successColor}
        pale={colors.secondarySuccessColor}
      />
      <CountRow
        count={result.incorrectCount ?? 0}
        label={inCorrect}
        points={`-${result.wrongScore ?? 0}`}
        color={colors.errorColor}
        pale={colors.secondaryErrorColor}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  card: { alignSelf: 'stretch', gap: 12, padding: 16, borderRadius: 12 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 56,
    paddingStart: 4,
    paddingEnd: 12,
    borderRadius: 28,
  },
  ring: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 6,
    borderRadius: 24,
  },
  // The background of the count is pale in both themes, so its text is always dark.
  count: { color: '#384359' },
  label: { flex: 1 },
  pill: { minWidth: 44, alignItems: 'center', paddingHorizontal: 10, paddingVertical: 4, borderRadius: 14 },
  points: { color: '#1F2937' },
});
