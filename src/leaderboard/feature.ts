import { stackHeader } from '../shell/navigation/headers/stackHeader';
import type { Feature } from '../shell/registry';
import { contestHeader, myPointsHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

export const leaderboard: Feature = {
  screens: {
    CONTEST_VIEW: { header: contestHeader, getId: ({ params }) => params?.url },
    LEADERBOARD_RULE_BOOK: { header: stackHeader({ text: ({ header }) => header.ruleBook }) },
    LEADERBOARD_USERS_PROFILE_VIEW: { header: stackHeader({ titleParam: 'userFullName' }) },
    LEADERBOARD_USER_LOGS: { header: myPointsHeader },
  },
  notificationHandlers,
};
