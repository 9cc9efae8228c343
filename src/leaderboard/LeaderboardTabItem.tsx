import { memo } from 'react';
import { RouteNames } from '../shell/RouteNames';
import type { ScreenProps } from '../shell/registry';
import { useSecureWindow } from '../shell/useSecureWindow';
import { AppView, AppViewTypes } from '../ui/AppView';
import { LeaderboardView } from './LeaderboardView';

/** The leaderboard as a tab of the home. */
export const LeaderboardTabItem = memo(function LeaderboardTabItem(props: ScreenProps) {
  useSecureWindow(RouteNames.LEADERBOARD_TAB_TRIGGER);
  return (
    <AppView animate type={AppViewTypes.STACK_SCREEN}>
      <LeaderboardView {...props} />
    </AppView>
  );
});
