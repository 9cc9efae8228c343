import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';

interface Author {
  userId: number;
  userFullName: string;
  userImage: string;
}

/** Returns a function that opens the author's profile; undefined where the organisation hides profiles. */
export const openAuthor = (navigation: Navigation, author: Author) =>
  ApplicationSettingsHelper.canShowUserDetails
    ? () => navigateToScreen(navigation, RouteNames.LEADERBOARD_USERS_PROFILE_VIEW, author)
    : undefined;
