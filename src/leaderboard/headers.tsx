import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { stackHeader } from '../shell/navigation/headers/stackHeader';
import type { ScreenProps } from '../shell/registry';
import { renderLeaderBoardRuleBookButton } from './renderLeaderBoardRuleBookButton';

export const myPointsHeader = stackHeader({
  text: ({ leaderBoard }) => leaderBoard.myPoints,
  isLarge: true,
  right: ({ navigation }) => renderLeaderBoardRuleBookButton(navigation),
});

const MAX_NAME_LENGTH = 20;

function profileTitle(name: string | undefined): string {
  const { leaderBoard, profile } = CurrentLanguage.Language;
  if (!name) return profile.PIIDataPdf.userProfileLabel;
  const userFullName = name.length > MAX_NAME_LENGTH ? `${name.slice(0, MAX_NAME_LENGTH + 1)}...` : name;
  return fillTerms(leaderBoard.profileOfUser, { userFullName });
}

export const profileHeader = (props: ScreenProps<'LEADERBOARD_USERS_PROFILE_VIEW'>) =>
  stackHeader({ text: () => profileTitle(props.route.params?.userFullName) })(props);
