import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { inOwnTerms } from '../core/languages/inOwnTerms';
import { stackHeader } from '../shell/navigation/headers/stackHeader';
import type { ScreenProps } from '../shell/registry';
import { renderLeaderBoardRuleBookButton } from './renderLeaderBoardRuleBookButton';

export const myPointsHeader = stackHeader({
  text: ({ leaderBoard }) => leaderBoard.myPoints,
  isLarge: true,
  right: ({ navigation }) => renderLeaderBoardRuleBookButton(navigation),
});

const LONGEST_NAME = 20;

function profileTitle(name: string | undefined): string {
  const { leaderBoard, profile } = CurrentLanguage.Language;
  if (!name) return profile.PIIDataPdf.userProfileLabel;
  const userFullName = name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME + 1)}...` : name;
  return inOwnTerms(leaderBoard.profileOfUser, { userFullName });
}

export const profileHeader = (props: ScreenProps<'LEADERBOARD_USERS_PROFILE_VIEW'>) =>
  stackHeader({ text: () => profileTitle(props.route.params?.userFullName) })(props);
