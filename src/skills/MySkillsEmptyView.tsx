import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { CommonStyles } from '../core/theme/CommonStyles';
import { SvgAssets } from '../core/theme/SvgAssets';
import { ListEmptyView } from '../ui/cards/ListEmptyView';

interface MySkillsEmptyViewProps {
  searchText: string;
  isFiltered?: boolean;
}

/** Explains why the list of the learner's skills is empty: no skills, or none that match. */
export function MySkillsEmptyView({ searchText, isFiltered = false }: MySkillsEmptyViewProps) {
  const { mySkills, skills } = CurrentLanguage.Language;
  const text = isFiltered ? skills.emptyView.filterEmptyText : mySkills.youDonthaveAnySkills;
  return (
    <ListEmptyView
      icon={SvgAssets.programEmptyVIEW}
      text={fillTerms(searchText.trim() ? mySkills.searchEmptyText : text)}
      ctrStyle={CommonStyles.emptyViewMargin}
    />
  );
}
