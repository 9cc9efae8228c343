import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { useHeaderSearch } from '../../shell/navigation/headers/useHeaderSearch';
import type { ScreenProps } from '../../shell/registry';
import { ChosenSkills } from './ChosenSkills';
import { SkillsToAdd } from './SkillsToAdd';

export type AddListProps = ScreenProps<'MY_SKILL_ADD_LIST' | 'MY_SKILL_ADD_LIST_V2'> & { searchText: string };

/** Learners pick skills to add, then confirm them in a second step, which opens above the first. */
export function MySkillAddListView({ navigation, route }: Omit<AddListProps, 'searchText'>) {
  const { addSkills, searchSkill } = CurrentLanguage.Language.mySkills;
  const { searchText } = useHeaderSearch(navigation, {
    title: fillTerms(addSkills),
    placeholderText: fillTerms(searchSkill),
  });
  const Step = route.params?.showingSelectedSkills ? ChosenSkills : SkillsToAdd;
  return <Step navigation={navigation} route={route} searchText={searchText} />;
}
