import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readNumber } from '../../core/lib/readValues';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { ProgressCircle } from '../../ui/ProgressCircle';
import { CARD_RADIUS } from '../../ui/raisedCard';
import { convertHoursToLearningHoursCompleted } from '../journeyTexts';

interface SkillProgress {
  completionPercentage?: number;
  currentSkillScore?: number;
  completedLearningHours?: number;
  targetLearningHours?: number;
}

const Ring = ({ label, progress, children }: { label: string; progress: number; children: ReactNode }) => (
  <View style={styles.column}>
    <AppText
      oddSize
      type={TextType.SSEMIBOLD}
      numberOfLines={2}
      maxFontSizeMultiplier={1.2}
      style={styles.text}
    >
      {label}
    </AppText>
    <ProgressCircle
      animated
      showsText
      size={60}
      thickness={3.5}
      strokeCap="butt"
      progress={Number.isFinite(progress) ? progress : 0}
      color={CurrentTheme.Theme.WHITE}
      unfilledColor={CurrentTheme.Theme.TRANSPARENT}
      fill={ColorHelper(CurrentTheme.Theme.WHITE).alpha(0.2).css()}
      formatText={() => <View style={styles.middle}>{children}</View>}
    />
  </View>
);

const Value = ({ children }: { children: ReactNode }) => (
  <AppText type={TextType.XSSEMIBOLD} numberOfLines={1} allowFontScaling={false} style={styles.text}>
    {children}
  </AppText>
);

const Share = ({ of, total }: { of: ReactNode; total: ReactNode }) => (
  <>
    <Value>{of}</Value>
    <View style={styles.line} />
    <Value>{total}</Value>
  </>
);

/** The learner's score, completion and hours in one skill. */
export function AdaptiveJourneySkillInfoView({ skillInfo }: { skillInfo: SkillProgress }) {
  const completionPercentage = readNumber(skillInfo.completionPercentage, 0);
  const currentSkillScore = readNumber(skillInfo.currentSkillScore, 0);
  const completedLearningHours = readNumber(skillInfo.completedLearningHours, 0);
  const targetLearningHours = readNumber(skillInfo.targetLearningHours, 0);
  const { adaptiveJourney, learnerAnalytics } = CurrentLanguage.Language;
  const { JOURNEY_SKILL_INFO, JOURNEY_SKILL_INFO_2 } = CurrentTheme.Theme;
  const score = Math.round(currentSkillScore);
  const percentage = Math.min(100, Math.round(completionPercentage));
  const hours = (value: number) => String(convertHoursToLearningHoursCompleted(value)).trim();
  return (
    <LinearGradient
      colors={[JOURNEY_SKILL_INFO_2, ColorHelper(JOURNEY_SKILL_INFO).alpha(0.85).css()]}
      style={styles.card}
    >
      <Ring label={fillTerms(adaptiveJourney.skillScore)} progress={score / 100}>
        <Share of={score} total={100} />
      </Ring>
      <Ring label={learnerAnalytics.completionText} progress={percentage / 100}>
        <Value>{completionPercentage === 0 ? '-' : `${percentage} %`}</Value>
      </Ring>
      <Ring label={adaptiveJourney.learningHours} progress={completedLearningHours / targetLearningHours}>
        <Share of={hours(completedLearningHours)} total={hours(targetLearningHours)} />
      </Ring>
    </LinearGradient>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    flexDirection: 'row',
    // Keeps the rings level, however many lines the labels above them take.
    alignItems: 'flex-end',
    minHeight: 110,
    marginHorizontal: 16,
    paddingVertical: 12,
    borderRadius: CARD_RADIUS,
  },
  column: { flex: 1, alignItems: 'center', gap: 8 },
  text: { color: Theme.WHITE, textAlign: 'center' },
  middle: { alignItems: 'center' },
  line: { width: 35, height: 1.5, backgroundColor: Theme.WHITE },
});
