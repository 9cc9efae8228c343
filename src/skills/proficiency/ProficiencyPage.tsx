import { useState } from 'react';
import { View } from 'react-native';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { containsText } from '../../core/lib/containsText';
import type { Navigation } from '../../core/Navigation';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { useHeaderSearch } from '../../shell/navigation/headers/useHeaderSearch';
import { CardGrid } from '../../ui/cards/CardGrid';
import { FailedCards, LoadingCards } from '../../ui/cards/CardPlaceholders';
import { gridColumns } from '../../ui/cards/gridColumns';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { AddSkillButton, underAddSkill } from '../AddSkillButton';
import { MySkillsEmptyView } from '../MySkillsEmptyView';
import type { MySkillsListProps } from '../MySkillsModulesWidget';
import { SkillCategoryChips } from '../SkillCategoryChips';
import { SkillFilter } from '../SkillFilter';
import { MySkillProficiencyRowItem } from './MySkillProficiencyRowItem';
import { getSkillCategories, getSkillsByCategoryId } from './requests';
import { byRecommendation } from './skillOrder';
import { useProficiencyAssessments } from './useProficiencyAssessments';

async function loadCategories() {
  const all = await getSkillCategories();
  const scored = SkillFilter.getProgramCategoryFilters(all);
  const named = all
    .filter(({ programCategoryName }) => programCategoryName)
    .map(({ programCategoryId, programCategoryName }) => ({ programCategoryName, id: programCategoryId }));
  // If no category is scored, show all of them: otherwise, the learner would see none of their skills.
  return (scored.length > 0 ? scored : named).sort((first, second) => first.id - second.id);
}

interface CategoryProps {
  navigation: Navigation;
  categoryId: number;
  searchText: string;
}

function SkillsOfCategory({ navigation, categoryId, searchText }: CategoryProps) {
  const [isShowEnrolledSkill, setShowEnrolledSkill] = useState(false);
  const load = useLoad({
    key: ['mySkills', 'category', categoryId],
    load: async () => (await getSkillsByCategoryId(categoryId)).sort(byRecommendation),
  });
  const { data = [], refresh } = load;
  useRefreshEvents(['refreshSkillList'], refresh);
  useAppEvent('viewEnrolledSkills', () => {
    setShowEnrolledSkill(true);
    refresh();
  });
  const { createSkillAssesment, openSkill } = useProficiencyAssessments(navigation);

  const found = data.filter(({ skillName }) => containsText(skillName, searchText));
  return (
    <DataFetchAndDisplayPattern
      {...load}
      showFetchingMessage={() => <LoadingCards horizontal={false} />}
      showOfflineNotAvailableMessage={() => <FailedCards horizontal={false} retry={load.retry} />}
      showEmptyData={() => <MySkillsEmptyView searchText={searchText} />}
      showData={() =>
        found.length === 0 ? (
          <MySkillsEmptyView searchText={searchText} />
        ) : (
          <CardGrid
            items={found}
            keyExtractor={({ skillId }) => String(skillId)}
            numberOfColumns={gridColumns()}
            isRefreshing={load.isRefreshing}
            refresh={refresh}
            contentStyle={underAddSkill}
            renderCard={(skill) => (
              <MySkillProficiencyRowItem
                rowData={skill}
                onPress={openSkill}
                createSkillAssesment={createSkillAssesment}
                isShowEnrolledSkill={isShowEnrolledSkill}
              />
            )}
          />
        )
      }
    />
  );
}

/** All of the learner's skills, one category at a time, with a search. */
export function ProficiencyPage({ navigation }: MySkillsListProps) {
  const { searchText } = useHeaderSearch(navigation, {
    placeholderText: fillTerms(CurrentLanguage.Language.mySkills.searchSkill),
  });
  const [chosenId, setChosenId] = useState<number>();
  const categories = useLoad({ key: ['mySkills', 'categories'], load: loadCategories });
  useRefreshEvents(['refreshSkillList', 'viewEnrolledSkills'], categories.refresh);

  const chips = categories.data ?? [];
  const chosen = chips.find(({ id }) => id === chosenId) ?? chips[0];
  return (
    <View style={[CommonStyles.flex, CommonStyles.bgColor]}>
      <DataFetchAndDisplayPattern
        {...categories}
        showFetchingMessage={() => <LoadingCards horizontal={false} />}
        showOfflineNotAvailableMessage={() => <FailedCards horizontal={false} retry={categories.retry} />}
        showEmptyData={() => <MySkillsEmptyView searchText="" />}
        showData={() => (
          <>
            <SkillCategoryChips
              names={chips.map(({ programCategoryName }) => programCategoryName)}
              selected={chosen.programCategoryName}
              onSelect={(name) =>
                setChosenId(chips.find(({ programCategoryName }) => programCategoryName === name)?.id)
              }
            />
            <SkillsOfCategory navigation={navigation} categoryId={chosen.id} searchText={searchText} />
          </>
        )}
      />
      <AddSkillButton navigation={navigation} list="MY_SKILL_ADD_LIST_V2" />
    </View>
  );
}
