import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ProficientLevel } from '../../models/ProficientLevel';
import { AppText, TextType } from '../../ui/AppText';
import { plainText } from '../../ui/html/plainText';
import type { Growth } from './growthPath';
import type { LevelEntry } from './levelEntries';
import { MySkillProficiencyView } from './MySkillProficiencyView';
import type { SkillMetrics } from './requests';

interface MySkillsInfoProps {
  skillDescription?: string;
  metricsData?: SkillMetrics;
  proficiency: LevelEntry[];
  onLevelChange: (level: LevelEntry) => void;
  /** The learner's level when the page was opened. Without it, no progress is shown. */
  competencyLevel?: number | null;
  progress?: Growth | null;
}

/** A skill's description and figures, and the learner's place on its levels. */
export function MySkillsInfo(props: MySkillsInfoProps) {
  const { metricsData, proficiency, onLevelChange, progress } = props;
  const description = plainText(props.skillDescription);
  const { isLXPProEnabled, isLXPGrowthEnabled } = ApplicationSettingsHelper;
  const { current, target, careerTarget } = metricsData?.proficiency ?? {};
  const hasLadder = proficiency.length > 0 && Boolean(current || target || careerTarget);
  const hasGrowth = (props.competencyLevel ?? 0) > 0 && (progress?.currentProficiencyLevel ?? 0) > 0;
  return (
    <View style={styles.page}>
      {description.trim() !== '' && (
        <View style={styles.about}>
          <AppText type={TextType.BOLD} accessibilityRole="header">
            {fillTerms(CurrentLanguage.Language.mySkills.aboutTheSkill)}
          </AppText>
          <AppText type={TextType.SNORMAL} style={styles.description}>
            {description}
          </AppText>
        </View>
      )}
      {isLXPProEnabled && hasLadder && (
        <MySkillProficiencyView
          proficiency={proficiency}
          onLevelChange={onLevelChange}
          currentProficiencyLevel={current}
          targetProficiencyLevel={target}
          careerTargetLevel={careerTarget}
        />
      )}
      {isLXPGrowthEnabled && hasGrowth && (
        <MySkillProficiencyView
          proficiency={proficiency}
          onLevelChange={onLevelChange}
          currentProficiencyLevel={progress?.currentProficiencyLevel}
          targetProficiencyLevel={ProficientLevel.EXPERT}
          progress={progress}
        />
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { gap: 20, paddingHorizontal: 12, paddingVertical: 16 },
  about: { gap: 6 },
  description: { color: CurrentTheme.Theme.TEXTCOLORTWO },
});
