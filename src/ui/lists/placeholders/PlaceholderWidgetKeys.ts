/** Placeholders that belong to no dashboard widget. Those of widgets go by their `DashboardWidgetKeys`. */
export const PlaceholderWidgetKeys = {
  NOTIFICATION: 'notification',
  BUZZ: 'buzz',
  LEADER_BOARD: 'leaderBoard',
  TEAM_VIEW: 'teamView',
  COMPLETED_MODULES: 'completedModules',
  MY_PEOPLE_ANALYTICS: 'myPeopleAnalytics',
  EXPLORE_SEARCH_VIEW: 'exploreSearchView',
  MY_WALLET_VIEW: 'myWalletView',
  LEARNING_PROGRESS: 'learningProgress',
  LEADER_BOARD_LOGS: 'leaderBoardLogs',
  BUZZ_COMMENT: 'buzzComment',
  COACHING: 'coaching',
  PENDING_SURVEYS: 'pendingSurveys',
  APP_TEXT: 'appText',
} as const;
