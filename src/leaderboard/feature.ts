import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { stackHeader } from '../shell/navigation/headers/stackHeader';
import type { Feature } from '../shell/registry';
import { myPointsHeader } from './headers';

const showsContestsOnly = () => {
  const { isContestEnabled, isLeaderboardAvailableForContest, defaultViewForLeaderboard } =
    ApplicationSettingsHelper;
  const opensContests = String(defaultViewForLeaderboard).toLowerCase() === 'badges';
  return isContestEnabled && !isLeaderboardAvailableForContest && opensContests;
};

export const leaderboard: Feature = {
  screens: {
    LEADERBOARD_RULE_BOOK: {
      secureAs: 'LEADERBOARD_RULE_BOOK',
      header: stackHeader({ text: ({ header }) => header.ruleBook }),
    },
    LEADERBOARD_USERS_PROFILE_VIEW: { header: stackHeader({ titleParam: 'userFullName' }) },
    LEADERBOARD_USER_LOGS: { secureAs: 'LEADERBOARD_USER_LOGS', header: myPointsHeader },
  },
  mainTabs: {
    LEADERBOARD_TAB_TRIGGER: {
      order: 20,
      label: ({ contest, leaderBoard }) => (showsContestsOnly() ? contest.title : leaderBoard.title),
      icon: { focused: 'leaderboardFilled', unfocused: 'leaderboardUnfilled' },
      uniqueId: '1705993089347',
    },
  },
};
