import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AnimatedView } from '../../ui/AnimatedView';
import { AppText, TextType } from '../../ui/AppText';
import { DoubleTapShield } from '../../ui/dialogs/DoubleTapShield';
import { AppImage } from '../../ui/pictures/AppImage';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { progressProps } from '../../ui/progressProps';
import { Touchable } from '../../ui/Touchable';
import { getValidProgress } from './SkillAssessmentRequestHelper';
import { useSkillMeasurement } from './useSkillMeasurement';

interface SkillAssessmentProgressCardProps {
  navigation: Navigation;
  /** The card is above the whole list of skills, not above the dashboard's row. */
  isViewAll?: boolean;
  /** Called when the card appears: it comes late, and moves what is below it. */
  onAppear: () => void;
}

const BAR_WIDTH = 250;

/** Shows how many assessments the learner has done, and opens the pending ones. Hidden once all are done. */
export function SkillAssessmentProgressCard({
  navigation,
  isViewAll = false,
  onAppear,
}: SkillAssessmentProgressCardProps) {
  const { assessmentMetric } = useSkillMeasurement();
  const completed = assessmentMetric?.completedAssessmentsCount ?? 0;
  const pending = assessmentMetric?.pendingAssessmentsCount ?? 0;
  const isShown = pending > 0;
  const notifyShown = useEffectEvent(onAppear);
  useEffect(() => {
    if (isShown) notifyShown();
  }, [isShown]);
  if (!isShown) return null;

  const { mySkills } = CurrentLanguage.Language;
  const total = completed + pending;
  const progress = getValidProgress(total, completed);
  return (
    <View style={[styles.card, isViewAll && styles.inList]}>
      <CachedImage source={ImageAssets.skillAssessmentBg} style={styles.ground} />
      <AppText type={TextType.MSEMIBOLD} style={styles.text}>
        {mySkills.unlockYourLearning}
      </AppText>
      <AppText type={TextType.SNORMAL} style={[styles.text, styles.description]}>
        {mySkills.completeAssessmentDescription}
      </AppText>
      <View style={styles.count}>
        <AppText type={TextType.SSEMIBOLD} style={styles.text}>
          {mySkills.assessmentsCompleted}
        </AppText>
        <AppText type={TextType.SSEMIBOLD} style={styles.text}>
          {`\u2066${completed} / ${total}\u2069`}
        </AppText>
      </View>
      <View {...progressProps(progress, mySkills.assessmentsCompleted)} style={styles.bar}>
        <AnimatedView
          key={progress}
          animation="fadeIn"
          style={[styles.done, { width: progress * BAR_WIDTH }]}
        />
      </View>
      <Touchable
        onPress={() =>
          navigateToScreen(navigation, RouteNames.PENDING_SKILL_ASSESSMENT, {
            headerTitle: mySkills.skillAssessment,
          })
        }
        style={styles.link}
      >
        <AppText type={TextType.SSEMIBOLD} style={styles.text}>
          {mySkills.completeSkillAssessment}
        </AppText>
        <AppImage
          fontIcon
          renderOnlyIcon
          directionSense
          source={ImageAssets.forward_2}
          size={14}
          tintColor={CurrentTheme.Theme.WHITE}
        />
      </Touchable>
      {/* The card comes late: a tap may be meant for what it has pushed away. */}
      <DoubleTapShield />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    gap: 6,
    marginBottom: 12,
    marginHorizontal: 16,
    padding: 16,
    paddingBottom: 4,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  inList: { marginTop: 20 },
  ground: { position: 'absolute', top: 0, start: 0, end: 0, bottom: 0 },
  text: { color: Theme.WHITE },
  description: { width: '75%' },
  count: { flexDirection: 'row', justifyContent: 'space-between', width: BAR_WIDTH, maxWidth: '100%' },
  bar: {
    width: BAR_WIDTH,
    maxWidth: '100%',
    height: 4,
    borderRadius: 2,
    overflow: 'hidden',
    backgroundColor: Theme.WHITE_3,
  },
  done: { height: 4, borderRadius: 2, backgroundColor: Theme.WHITE },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    marginTop: 8,
    borderTopWidth: 1,
    borderColor: Theme.WHITE_3,
  },
});
