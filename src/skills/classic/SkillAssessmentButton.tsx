import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { SkillRecord } from '../../models/Skill';
import { AppText, TextType } from '../../ui/AppText';
import { IndicatorSize } from '../../ui/LoadingMask';
import { AppImage } from '../../ui/pictures/AppImage';
import { Spinner } from '../../ui/Spinner';
import { Touchable } from '../../ui/Touchable';
import { ToggleTip } from '../assessments/ToggleTip';
import { SkillAssessmentProvider } from '../SkillAssessmentProvider';
import { SkillAssessmentStatus } from '../SkillAssessmentStatus';
import { usePending } from '../usePending';

export interface SkillAssessmentButtonProps {
  skill: SkillRecord;
  /** Hides the button, for lists that only show the skills. */
  isShowEnrolledSkill?: boolean;
  /** The learner has a manager who can assess them. */
  isManagerAssigned?: boolean;
  /** Whether the app can run assessments of this provider. */
  checkEvaluationAvailability: (assessmentType: number) => boolean;
  /** Starts an assessment other than a self-rating or quiz. */
  createSkillAssesment: (skill: SkillRecord) => void;
  /** Starts a self-rating or a quiz. */
  onTakeSkillAssessmentPressed: (skill: SkillRecord) => void;
  navigateToEvaluationWebView: (skill: SkillRecord) => void;
}

/** A button to get a first score for a skill. Hidden if the skill has a score or can't be assessed. */
export function SkillAssessmentButton(props: SkillAssessmentButtonProps) {
  const { skill, isShowEnrolledSkill = false, isManagerAssigned = false } = props;
  const [showToggleTip, setShowToggleTip] = useState(false);
  const { status, assessmentType } = skill;
  const isOwnRating = assessmentType === SkillAssessmentProvider.GROWTH_SIMPLE_SKILL_ASSESSMENT;
  const isSelfAssessment = isOwnRating || assessmentType === SkillAssessmentProvider.QUIZ;
  const [start, isStarting] = usePending(() =>
    (isSelfAssessment ? props.onTakeSkillAssessmentPressed : props.createSkillAssesment)(skill),
  );
  const { isLXPProEnabled, isManagerAssesmentEnabled } = ApplicationSettingsHelper;
  const hasScore = Number(skill.currentSkillScore) > 0;
  if (hasScore || !skill.toAllowSelfAssessment || isLXPProEnabled || isShowEnrolledSkill) {
    return null;
  }

  const { mySkills } = CurrentLanguage.Language;
  const { GREY14, MYSKILLFUNCTIONALSKILLBGALPHA1: color } = CurrentTheme.Theme;
  const isComputing = status === SkillAssessmentStatus.COMPLETED;
  const lacksManager = isOwnRating && isManagerAssesmentEnabled && !isManagerAssigned;

  const showExclamationIcon = (label: string, onPress: () => void) => (
    <AppImage
      fontIcon
      source={ImageAssets.exclamationMarkSVG}
      size={16}
      tintColor={color}
      accessibilityLabel={label}
      onPress={() => status !== SkillAssessmentStatus.AWAITING && onPress()}
    />
  );
  return (
    <View style={styles.row}>
      {(isComputing || isStarting) && <Spinner size={IndicatorSize.SMALL} color={GREY14} />}
      <Touchable
        disabled={isComputing || isStarting}
        onPress={start}
        style={styles.button}
        testID="skill-assessment"
      >
        <AppText
          type={TextType.SSEMIBOLD}
          numberOfLines={2}
          style={isComputing ? { color: GREY14 } : [styles.label, { color }]}
        >
          {isComputing ? fillTerms(mySkills.computingSkillScore) : mySkills.takeAssessment}
        </AppText>
      </Touchable>
      {!props.checkEvaluationAvailability(assessmentType) &&
        showExclamationIcon(mySkills.viewNotSupported, () => props.navigateToEvaluationWebView(skill))}
      {lacksManager && (
        <ToggleTip isFromMySkill isVisible={showToggleTip} onClose={() => setShowToggleTip(false)}>
          {showExclamationIcon(mySkills.managerFieldBlank, () => setShowToggleTip(true))}
        </ToggleTip>
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  button: { flexShrink: 1, minHeight: 44, justifyContent: 'center' },
  label: { textAlign: 'center', textDecorationLine: 'underline' },
});
