export const leaderBoardTexts = {
  alert: {
    insufficientPointsToRedeem: 'You don’t have enough points to redeem yet.',
  },
  collectPointsAndRedeem: 'Collect and redeem',
  failedFetchingUsers: 'The leaderboard couldn’t be loaded. Please try again.',
  fromPeriod: 'From',
  fromTimePeriod: 'Select month',
  myPoints: 'My points',
  pointShort: 'pt',
  pointsShort: 'pts',
  profileOfUser: '%userFullName%’s profile',
  redeemedText: 'Redeemed',
  timePeriod: 'Time period',
  title: 'Leaderboard',
  toPeriod: 'To',
  toTimePeriod: 'Select month',
  userRankMessage: '%userFullName% is ranked %userRank%.',
};
