import { memo } from 'react';
import { RouteNames } from '../shell/RouteNames';
import type { ScreenProps } from '../shell/registry';
import { useSecureWindow } from '../shell/useSecureWindow';
import { AppView, AppViewTypes } from '../ui/AppView';
import { useToday } from '../ui/useToday';
import { LeaderboardView } from './LeaderboardView';

/** The leaderboard as a tab of the home. */
export const LeaderboardTabItem = memo(function LeaderboardTabItem(props: ScreenProps) {
  useSecureWindow(RouteNames.LEADERBOARD_TAB_TRIGGER);
  // Periods such as "this month" hold the dates of the month in which the view was opened.
  const month = useToday().slice(0, 7);
  return (
    <AppView animate type={AppViewTypes.STACK_SCREEN}>
      <LeaderboardView key={month} {...props} />
    </AppView>
  );
});
