import { useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { LeaderboardTabItem } from '../LeaderboardTabItem';

/** What the tab is for: the ranking, the contests, or both with one of them in front. */
export function readTabRule() {
  const { isContestEnabled, isLeaderboardAvailableForContest, defaultViewForLeaderboard } =
    ApplicationSettingsHelper;
  const hasLeaderboard = isLeaderboardAvailableForContest || !isContestEnabled;
  const opensContests =
    isContestEnabled && (!hasLeaderboard || String(defaultViewForLeaderboard).toLowerCase() === 'badges');
  return { hasLeaderboard, opensContests };
}

/** The tab of the leaderboard, which may open the contests at once. */
export function LeaderboardAndContestContainerView(props: ScreenProps<'LEADERBOARD_TAB_TRIGGER'>) {
  const { navigation, route } = props;
  const { hasLeaderboard, opensContests } = readTabRule();
  const showContests = useEffectEvent(() => {
    // Without a ranking this tab is empty, so the way back from the contests has to lead to the home.
    if (!hasLeaderboard) navigation.navigate(RouteNames.HOME_TAB_TRIGGER);
    navigateToScreen(navigation, RouteNames.CONTEST_VIEW);
  });
  const isChosen = route.params?.isChosen === true;

  // `isChosen` is set when somebody switches from the contests to the ranking: don't lead them back.
  useLayoutEffect(() => {
    if (opensContests && !isChosen) showContests();
  }, [opensContests, isChosen]);
  useEffect(() => {
    if (!opensContests) return;
    return navigation.addListener('tabPress', (event: { preventDefault: () => void }) => {
      event.preventDefault();
      showContests();
    });
  }, [navigation, opensContests]);

  return hasLeaderboard ? <LeaderboardTabItem {...props} /> : null;
}
