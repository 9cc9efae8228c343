import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useRef } from 'react';
import { Animated, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { motionDuration } from '../../ui/motion';
import { progressProps } from '../../ui/progressProps';

const MAX_SKILL_PROGRESS = 100;
const NEARLY_THERE = 90;
const HIGHEST_LEVEL = 5;
const MOVE = 500;

interface MySkillLevelRatingViewProps {
  competencyLevel: number;
  /** Progress towards the next level, in per cent. */
  progress?: number;
}

/** A bar with the learner's progress from one level to the next. */
export function MySkillLevelRatingView({ competencyLevel, progress = 0 }: MySkillLevelRatingViewProps) {
  const shown = useRef(new Animated.Value(0)).current;
  useEffect(() => {
    const duration = motionDuration(MOVE);
    const moving = Animated.timing(shown, { toValue: progress, duration, useNativeDriver: false });
    moving.start();
    return () => moving.stop();
  }, [shown, progress]);

  const from = Math.min(competencyLevel, HIGHEST_LEVEL - 1);
  const levelText = (level: number) =>
    fillTerms(CurrentLanguage.Language.mySkills.levelWithNumber, { level });
  const { SKILL_PROGRESSG1, SKILL_PROGRESS, SKILL_PROGRESSG2 } = CurrentTheme.Theme;
  const [start, end] = LocalesHelper.isRTL() ? [1, 0] : [0, 1];
  return (
    <View style={styles.rating}>
      <View style={styles.levels}>
        <AppText type={TextType.XSMEDIUM} testID="text-initial-level">
          {levelText(from)}
        </AppText>
        <AppText type={TextType.XSMEDIUM} testID="text-final-level">
          {levelText(from + 1)}
        </AppText>
      </View>
      <View {...progressProps(progress / MAX_SKILL_PROGRESS)} style={styles.track}>
        <Animated.View
          style={[
            styles.done,
            progress >= MAX_SKILL_PROGRESS && styles.whole,
            {
              width: shown.interpolate({
                inputRange: [0, MAX_SKILL_PROGRESS],
                outputRange: ['0%', '100%'],
                extrapolate: 'clamp',
              }),
            },
          ]}
        >
          <LinearGradient
            colors={
              progress < NEARLY_THERE
                ? [SKILL_PROGRESSG1, SKILL_PROGRESS]
                : [SKILL_PROGRESSG1, SKILL_PROGRESS, SKILL_PROGRESSG2]
            }
            start={{ x: start, y: 0 }}
            end={{ x: end, y: 0 }}
            style={styles.gradient}
            testID="progress-bar"
          />
        </Animated.View>
      </View>
    </View>
  );
}

const styles = AppStyleSheet.create({
  rating: { alignSelf: 'center', width: '80%', gap: 4 },
  levels: { flexDirection: 'row', justifyContent: 'space-between' },
  track: { height: 8, borderRadius: 4, overflow: 'hidden', backgroundColor: '#DFDFDF' },
  done: { height: '100%', overflow: 'hidden', borderTopStartRadius: 16, borderBottomStartRadius: 16 },
  whole: { borderTopEndRadius: 16, borderBottomEndRadius: 16 },
  gradient: { flex: 1 },
});
