import { stackHeader } from '../shell/navigation/headers/stackHeader';
import { renderLeaderBoardRuleBookButton } from './renderLeaderBoardRuleBookButton';

export const myPointsHeader = stackHeader({
  text: ({ leaderBoard }) => leaderBoard.myPoints,
  isLarge: true,
  right: ({ navigation }) => renderLeaderBoardRuleBookButton(navigation),
});
