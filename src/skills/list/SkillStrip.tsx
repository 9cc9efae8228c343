import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { FailedCards, LoadingCards } from '../../ui/cards/CardPlaceholders';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { CopyNotice } from './CopyNotice';
import { openSkill } from './openSkill';
import { SkillEmptyView } from './SkillEmptyView';
import { SkillListingWithProgramsView } from './SkillListingWithProgramsView';
import type { SkillListViewProps } from './SkillListView';
import { SkillListViewWithoutProgramsFilterView } from './SkillListViewWithoutProgramsFilterView';
import { useSkills } from './useSkills';

const MAX_IN_STRIP = 10;

/** The dashboard's row with the first skills, or a row for each program if the organisation groups them. */
export function SkillStrip(props: SkillListViewProps) {
  const { navigation, apiUrl, customTodoSkills, isEmpty, onRendered, logInfo = {} } = props;
  const isGrouped = ApplicationSettingsHelper.isProgramGroupingAvailable;
  const load = useSkills({
    apiUrl,
    customTodoSkills,
    logInfo,
    onLoaded: (skills) => {
      isEmpty?.(skills.length === 0);
      if (skills.length > 0 && !isGrouped) onRendered?.({ count: skills.length });
    },
  });
  const skills = load.data ?? [];
  return (
    <DataFetchAndDisplayPattern
      {...load}
      refresh={undefined}
      showFetchingMessage={() => <LoadingCards horizontal />}
      showOfflineNotAvailableMessage={() => <FailedCards horizontal retry={load.retry} />}
      showEmptyData={() => <SkillEmptyView />}
      showData={() => (
        <>
          <CopyNotice />
          {isGrouped ? (
            <SkillListingWithProgramsView
              skillsData={skills}
              navigation={navigation}
              listContainerStyle={props.listContainer}
            />
          ) : (
            <SkillListViewWithoutProgramsFilterView
              horizontal
              skillsData={skills.slice(0, MAX_IN_STRIP)}
              onPress={({ skillId }) => openSkill(navigation, skillId)}
              onReceivingListRef={onRendered}
              listContainerStyle={props.listContainer}
              listContentContainer={props.listContentContainer}
            />
          )}
        </>
      )}
    />
  );
}
