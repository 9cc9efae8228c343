import { use } from 'react';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { RouteNames } from '../../../shell/RouteNames';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { NextTabButton } from './NextTabButton';
import { PerformanceCoachingContext } from './PerformanceCoachingContext';
import { RatedSkillsView } from './RatedSkillsView';
import { SkillsLoaded } from './SkillsLoaded';

/** The tab for skills that the reportee is good at. */
export function StrengthsTabView({ navigation }: { navigation: Navigation }) {
  const { strengthSkills, opportunitySkills, onSelectStrengthSkills } = use(PerformanceCoachingContext);
  return (
    <SkillsLoaded>
      <ScrollView
        showsVerticalScrollIndicator={false}
        style={styles.page}
        contentContainerStyle={styles.content}
      >
        <RatedSkillsView
          selectedSkills={strengthSkills}
          otherClassificationSkills={opportunitySkills}
          onSelectSkill={onSelectStrengthSkills}
        />
        <NextTabButton onPress={() => navigation.navigate(RouteNames.COACHING_OPPORTUNITIES_TAB_VIEW)} />
      </ScrollView>
    </SkillsLoaded>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.WHITE },
  content: { paddingTop: 24, paddingBottom: 40 },
});
