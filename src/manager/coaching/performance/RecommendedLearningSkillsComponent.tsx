import type { ReactNode } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { Utilities } from '../../../core/utilities/Utilities';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { AppText, TextType } from '../../../ui/AppText';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { cardRow } from '../../../ui/lists/cardRow';
import { LoadFailureView } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { RowScroll } from '../../../ui/lists/RowScroll';
import { ScrollView } from '../../../ui/lists/ScrollView';
import type { RecommendedSkillLearning } from './PerformanceCoachingContext';
import { RecommendedModuleCard } from './RecommendedModuleCard';
import { ResetOrSkip } from './ResetOrSkip';

interface RecommendedLearningSkillsComponentProps {
  recommendedLearningSkills: RecommendedSkillLearning[];
  /** True if modules can be picked, not only looked at. */
  showSelect?: boolean;
  selectedModules?: LearnerModule[];
  onSelectModule?: (module: LearnerModule) => void;
  selectedAction?: boolean;
  setSelectedAction?: (action: boolean) => void;
  retryModules?: (skillId: number) => void;
  title?: string;
  renderListHeader?: () => ReactNode;
  renderListFooter?: () => ReactNode;
}

/** Modules grouped by the skill that they teach. */
export function RecommendedLearningSkillsComponent(props: RecommendedLearningSkillsComponentProps) {
  const { recommendedLearningSkills: sections, showSelect = false, selectedModules = [] } = props;
  const { onSelectModule, selectedAction = false, setSelectedAction, retryModules } = props;
  const { coach } = CurrentLanguage.Language;

  const modulesOf = ({ skillId, data: [modules], hasFailed }: RecommendedSkillLearning) => {
    if (hasFailed) return <LoadFailureView retry={retryModules && (() => retryModules(skillId))} />;
    if (modules.length === 0) {
      return (
        <AppEmptyDataView
          isSVG
          icon={SvgAssets.skillEmptyVIEW}
          width={25}
          height={25}
          text={fillTerms(coach.modulesEmptyText)}
          textType={TextType.NORMAL}
          ctrStyle={styles.empty}
        />
      );
    }
    return (
      <RowScroll {...cardRow} contentContainerStyle={styles.modules}>
        {modules.map((module) => (
          <RecommendedModuleCard
            key={module.moduleId}
            module={module}
            isSelected={selectedModules.some(({ moduleId }) => moduleId === module.moduleId)}
            onPress={showSelect ? () => onSelectModule?.(module) : undefined}
          />
        ))}
      </RowScroll>
    );
  };
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      // The children are a header, then a title and a row of modules for each section. Titles stick.
      stickyHeaderIndices={sections.map((_, index) => 1 + 2 * index)}
      style={styles.page}
      contentContainerStyle={styles.content}
    >
      <View>
        {props.renderListHeader?.()}
        {sections.length > 0 && (
          <AppText type={TextType.BOLD} numberOfLines={1} accessibilityRole="header" style={styles.title}>
            {props.title ?? coach.recommendedLearningExperience}
          </AppText>
        )}
        {showSelect && sections.length > 0 && (
          <ResetOrSkip selectedAction={selectedAction} setSelectedAction={setSelectedAction} />
        )}
      </View>
      {sections.flatMap((section) => [
        <View key={`title-${section.skillId}`} style={styles.sectionTitle}>
          <AppText type={TextType.SEMIBOLD} numberOfLines={1} style={styles.dark}>
            {Utilities.capitalizeFirstLetter(section.title)}
          </AppText>
        </View>,
        <View key={`modules-${section.skillId}`}>{modulesOf(section)}</View>,
      ])}
      {props.renderListFooter?.()}
    </ScrollView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.WHITE },
  content: { paddingBottom: 40 },
  title: { marginTop: 28, marginBottom: 8, marginHorizontal: 24, color: Theme.BLACK },
  sectionTitle: { height: 35, justifyContent: 'center', paddingHorizontal: 24, backgroundColor: Theme.WHITE },
  dark: { color: Theme.BLACK },
  modules: { gap: 12, paddingHorizontal: 21, paddingBottom: 8 },
  empty: { flexGrow: 0, backgroundColor: Theme.WHITE },
});
