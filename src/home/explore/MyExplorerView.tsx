import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { loadable } from '../../shell/loadable';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { LoadingMask } from '../../ui/LoadingMask';

const ExploreModuleListingViewUnderAllSkills = loadable(
  async () =>
    (await import('./ExploreModuleListingViewUnderAllSkills')).ExploreModuleListingViewUnderAllSkills,
);

/**
 * The explore tab. It unmounts its list when the learner turns to another tab, but not while they look at
 * something that they opened from it.
 */
export function MyExplorerView({ navigation }: ScreenProps) {
  const isFocused = useIsFocused();
  const [isKept, setKept] = useState(false);
  const [refreshExplore, setRefreshExplore] = useState(Date.now);

  if (!isFocused && !isKept) return <LoadingMask />;
  const changeSkills = () => {
    setKept(true);
    navigateToScreen(navigation, RouteNames.SKILL_EXPLORE_VIEW, {
      onUpdatingSkills: () => setRefreshExplore(Date.now()),
      onGoBack: () => setKept(false),
    });
  };
  return (
    <View style={styles.page}>
      <ExploreModuleListingViewUnderAllSkills
        key={refreshExplore}
        navigation={navigation}
        onModuleItemClicked={() => setKept(true)}
        onModuleItemClose={() => setKept(false)}
        onChangeSkills={changeSkills}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, paddingTop: 12, backgroundColor: Theme.BACKGROUNDCOLOR },
});
