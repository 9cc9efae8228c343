import { use } from 'react';
import { View } from 'react-native';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { RouteNames } from '../../../shell/RouteNames';
import { NextTabButton } from './NextTabButton';
import { PerformanceCoachingContext } from './PerformanceCoachingContext';
import { RatedSkillsView } from './RatedSkillsView';
import { RecommendedLearningSkillsComponent } from './RecommendedLearningSkillsComponent';
import { SkillsLoaded } from './SkillsLoaded';

/** The tab for skills that the reportee can improve, and for modules that help with it. */
export function OpportunitiesTabView({ navigation }: { navigation: Navigation }) {
  const coaching = use(PerformanceCoachingContext);
  return (
    <SkillsLoaded>
      <RecommendedLearningSkillsComponent
        {...coaching}
        showSelect
        renderListHeader={() => (
          <View style={styles.skills}>
            <RatedSkillsView
              selectedSkills={coaching.opportunitySkills}
              otherClassificationSkills={coaching.strengthSkills}
              onSelectSkill={coaching.onSelectOpportunitySkills}
            />
          </View>
        )}
        renderListFooter={() => (
          <NextTabButton onPress={() => navigation.navigate(RouteNames.COACHING_FEEDBACK_TAB_VIEW)} />
        )}
      />
    </SkillsLoaded>
  );
}

const styles = AppStyleSheet.create({ skills: { paddingTop: 24 } });
