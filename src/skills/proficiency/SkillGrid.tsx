import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { CardGrid } from '../../ui/cards/CardGrid';
import { gridColumns } from '../../ui/cards/gridColumns';
import { ListEmptyView } from '../../ui/cards/ListEmptyView';
import { MySkillExplorableRowItem } from './MySkillExplorableRowItem';
import type { SkillToAdd } from './useSkillsToAdd';

interface SkillGridProps {
  skills: SkillToAdd[];
  selectedIds: number[];
  toggleSelection: (skillId: number) => void;
  navigation: Navigation;
  /** Adds a button for the skill's details, which only the classic pages have for skills to add. */
  hasDetails: boolean;
}

/** A grid of skill cards to select or deselect. */
export function SkillGrid({ skills, selectedIds, toggleSelection, navigation, hasDetails }: SkillGridProps) {
  if (skills.length === 0) {
    return (
      <ListEmptyView
        icon={SvgAssets.programEmptyVIEW}
        text={fillTerms(CurrentLanguage.Language.mySkills.searchEmptyText)}
      />
    );
  }
  const openDetails = (skillId: number) =>
    navigateToScreen(navigation, RouteNames.MY_SKILLS_DETAIL_VIEW, {
      skillId,
      isFromAddSkill: true,
      isSelected: selectedIds.includes(skillId),
      onSelectSkill: () => {
        navigation.goBack();
        toggleSelection(skillId);
      },
    });
  return (
    <CardGrid
      items={skills}
      keyExtractor={({ skillId }) => String(skillId)}
      numberOfColumns={gridColumns()}
      renderCard={(skill) => (
        <MySkillExplorableRowItem
          skillData={skill}
          isSelected={selectedIds.includes(skill.skillId)}
          toggleSelection={toggleSelection}
          onViewDetails={hasDetails ? openDetails : undefined}
        />
      )}
    />
  );
}
