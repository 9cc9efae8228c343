import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { getJson } from '../../core/requests/request';
import { Skill, type SkillRecord } from '../../models/Skill';
import { loadable } from '../../shell/loadable';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { canPickSkills } from '../../skills/canPickSkills';
import { gridColumns } from '../../ui/cards/gridColumns';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { LoadingMask } from '../../ui/LoadingMask';
import { AppRefreshControl } from '../../ui/lists/AppRefreshControl';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { ScrollView } from '../../ui/lists/ScrollView';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useOrientationHelper } from '../../ui/useOrientationHelper';

const SkillListingWithProgramsView = loadable(
  async () => (await import('../../skills/list/SkillListingWithProgramsView')).SkillListingWithProgramsView,
);
const SkillListViewWithoutProgramsFilterView = loadable(
  async () =>
    (await import('../../skills/list/SkillListViewWithoutProgramsFilterView'))
      .SkillListViewWithoutProgramsFilterView,
);

async function loadSkills(path: string): Promise<Skill[]> {
  const records = await getJson<SkillRecord[] | null>(AppHelper.getApiUrl(path));
  return (records ?? []).map((record) => new Skill(record));
}

/** A tab of skills whose list, name and texts are the organisation's own: its free, paid or completed skills. */
export function SkillListViewTemplate({ navigation, route }: ScreenProps) {
  const config = AppHelper.getTabBarConfig(route.name);
  const { orientation } = useOrientationHelper();
  const skills = useLoad({ key: ['homeSkills', config.apiUrl], load: () => loadSkills(config.apiUrl) });
  const { data, refresh } = skills;
  useRefreshEvents(['refreshSkillList'], refresh);

  const isFocused = useIsFocused();
  const hasOffered = useRef(false);
  const report = useEffectEvent((loaded: Skill[]) => navigation.setParams({ count: loaded.length }));
  const offerSkills = useEffectEvent((loaded: Skill[]) => {
    // Open the choice of skills only once: whoever returns without choosing is not sent there again when the
    // list reloads.
    if (loaded.length > 0 || hasOffered.current || !canPickSkills()) return;
    hasOffered.current = true;
    navigateToScreen(navigation, RouteNames.SKILL_EXPLORE_VIEW, { onUpdatingSkills: refresh });
  });
  useEffect(() => {
    if (data) report(data);
  }, [data]);
  useEffect(() => {
    if (data && isFocused) offerSkills(data);
  }, [data, isFocused]);

  const showData = () =>
    config.enableProgramGrouping ? (
      <ScrollView
        refreshControl={
          <AppRefreshControl refreshing={skills.isRefreshing} onRefresh={() => void refresh()} />
        }
        showsVerticalScrollIndicator={false}
      >
        <SkillListingWithProgramsView skillsData={data} navigation={navigation} />
      </ScrollView>
    ) : (
      <SkillListViewWithoutProgramsFilterView
        key={orientation}
        skillsData={data}
        numberOfColumns={gridColumns()}
        refreshing={skills.isRefreshing}
        onRefresh={refresh}
        onPress={({ skillId }: Skill) =>
          navigateToScreen(navigation, RouteNames.DETAILED_SKILL_VIEW, { skillId })
        }
      />
    );
  return (
    <DataFetchAndDisplayPattern
      {...skills}
      error={undefined}
      showFetchingMessage={() => <LoadingMask text={config.loadingText} />}
      showEmptyData={() => <AppEmptyDataView text={config.emptyDataText} />}
      showData={showData}
    />
  );
}
