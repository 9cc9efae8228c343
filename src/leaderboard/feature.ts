import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { stackHeader } from '../shell/navigation/headers/stackHeader';
import type { Feature } from '../shell/registry';
import { myPointsHeader, profileHeader } from './headers';

declare module '../shell/routes' {
  interface Routes {
    LEADERBOARD_USERS_PROFILE_VIEW: {
      userId: number;
      userFullName?: string;
      userImage?: string;
      /** Rank and score are given only when the ranking opens the profile. */
      userRank?: number;
      userScore?: number;
    };
  }
}

const showsContestsOnly = () => {
  const { isContestEnabled, isLeaderboardAvailableForContest, defaultViewForLeaderboard } =
    ApplicationSettingsHelper;
  const opensContests = String(defaultViewForLeaderboard).toLowerCase() === 'badges';
  return isContestEnabled && !isLeaderboardAvailableForContest && opensContests;
};

/** The ranking by points, the rule book, and the log of one's own points (`leaderboardEnabled`). */
export const leaderboard: Feature = {
  screens: {
    LEADERBOARD_RULE_BOOK: {
      isColumn: true,
      load: async () => (await import('./log/LeaderboardRulebook')).LeaderboardRulebook,
      secureAs: 'LEADERBOARD_RULE_BOOK',
      header: stackHeader({ text: ({ header }) => header.ruleBook }),
    },
    LEADERBOARD_USERS_PROFILE_VIEW: {
      isColumn: true,
      load: async () => (await import('./LeaderboardUsersProfileView')).LeaderboardUsersProfileView,
      header: profileHeader,
    },
    LEADERBOARD_USER_LOGS: {
      isColumn: true,
      load: async () => (await import('./log/LeaderBoardUserLogs')).LeaderBoardUserLogs,
      secureAs: 'LEADERBOARD_USER_LOGS',
      header: myPointsHeader,
    },
  },
  mainTabs: {
    LEADERBOARD_TAB_TRIGGER: {
      isColumn: true,
      load: async () =>
        (await import('./contests/LeaderboardAndContestContainerView')).LeaderboardAndContestContainerView,
      order: 20,
      label: ({ contest, leaderBoard }) => (showsContestsOnly() ? contest.title : leaderBoard.title),
      icon: { focused: 'leaderboardFilled', unfocused: 'leaderboardUnfilled' },
      uniqueId: '1705993089347',
    },
  },
};
