import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppText, TextType } from '../ui/AppText';
import { SkillEnrollmentTypes } from './SkillEnrollmentTypes';

interface SkillOriginTagProps {
  /** One of `SkillEnrollmentTypes`; without it, the learner chose the skill. */
  enrollmentType?: number | null;
}

function originOf({ enrollmentType }: SkillOriginTagProps): string {
  const { companyAssigned, selfAssigned, careerBasedText, roleBased } = CurrentLanguage.Language.mySkills;
  switch (enrollmentType ?? SkillEnrollmentTypes.INTEREST_BASED_SKILL) {
    case SkillEnrollmentTypes.ROLE_BASED_SKILL:
      return companyAssigned;
    case SkillEnrollmentTypes.INTEREST_BASED_SKILL:
      return selfAssigned;
    case SkillEnrollmentTypes.CAREER_BASED_SKILL:
      return careerBasedText;
    default:
      return roleBased;
  }
}

/** Says how the learner got a skill, across the bottom of its picture. */
export const SkillOriginTag = (props: SkillOriginTagProps) => (
  <View style={styles.origin}>
    <AppText type={TextType.XSNORMAL} numberOfLines={1} style={styles.text}>
      {originOf(props)}
    </AppText>
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  origin: {
    position: 'absolute',
    bottom: 6,
    end: 8,
    maxWidth: '90%',
    paddingVertical: 2,
    paddingHorizontal: 8,
    borderRadius: 4,
    backgroundColor: Theme.WHITE,
  },
  text: { color: Theme.BLACK },
});
