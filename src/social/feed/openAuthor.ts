import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';

interface Author {
  userId: number;
  userFullName: string;
  userImage: string;
}

/** The way to somebody's profile; none where the organisation keeps people to themselves. */
export const openAuthor = (navigation: Navigation, author: Author) =>
  ApplicationSettingsHelper.canShowUserDetails
    ? () => navigateToScreen(navigation, RouteNames.LEADERBOARD_USERS_PROFILE_VIEW, author)
    : undefined;
