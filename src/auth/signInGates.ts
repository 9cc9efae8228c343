import { AppHelper } from '../core/AppHelper';
import type { Navigation } from '../core/Navigation';
import { GUEST_STATUS } from '../core/session/constants';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../core/storage/StorageHelper';
import { openHome } from '../shell/home/openHome';
import { doDeepLinking, holdLink } from '../shell/links/DeepLinkHelper';
import { replaceCurrentScreenWithScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import { startSessionServices } from '../shell/session/sessionServices';
import { openOnboarding } from './openOnboarding';
import { getRefreshToken } from './refreshToken';
import type { SignInRequest } from './types';

const { keys } = StorageHelper;

export interface SignedInUser {
  userId: number;
  userStatus: number;
  mobileNumber?: string;
}

const isPassed = async (key: string, { userId }: SignedInUser) =>
  Boolean(await StorageHelper.getItemOrNull(`${key}${userId}`));

/**
 * Opens a new colleague's first steps, or the home with what the link asked for. Every gate ends here.
 */
export async function handleLoginSuccessFlow(navigation: Navigation) {
  if (!(await openOnboarding(navigation))) doDeepLinking(navigation);
}

/**
 * Asks for a code sent to the person's mobile number, once on each device. One edition skips it for a stored
 * sign-in.
 */
export async function handleOTPFlow(user: SignedInUser, navigation: Navigation) {
  const isTrusted = AppHelper.isHeilaind() && Boolean(await getRefreshToken());
  if (isTrusted || (await isPassed(keys.keyOtp, user))) await handleLoginSuccessFlow(navigation);
  else {
    replaceCurrentScreenWithScreen(navigation, RouteNames.OTP_VERIFICATION_VIEW, {
      authenticatedUser: user,
    });
  }
}

/**
 * Whether the person may have no password, so that the sheet for a new one, which asks for the old, would lock them
 * out. Guests have none, nor has anybody whom a host app signs in, nor have many of those who may not change it,
 * unless the organisation demands new ones.
 */
const mayLackPassword = ({ userStatus }: SignedInUser) =>
  userStatus === GUEST_STATUS ||
  AppHelper.isInAppIntegration() ||
  (AppHelper.getAppUser().disablePasswordChange() && !ApplicationSettingsHelper.canShowPasswordChangeView);

/**
 * Opens the sheet for a new password, unless the person may have none, or has changed theirs on this device already.
 * The sheet cannot be closed, and a change ends in a logout.
 */
export async function handleChangePasswordFlow(user: SignedInUser, navigation: Navigation) {
  if (mayLackPassword(user) || (await isPassed(keys.keyPassword, user))) {
    await handleLoginSuccessFlow(navigation);
    return;
  }
  startSessionServices();
  openHome(navigation, { screen: RouteNames.MY_PROFILE_VIEW, params: { isInitialPasswordReDirect: true } });
}

async function areTermsDue(user: SignedInUser): Promise<boolean> {
  const { canShowTermsAndConditions, canShowTermsAndConditionsAlways } = ApplicationSettingsHelper;
  if (!canShowTermsAndConditions) return false;
  return canShowTermsAndConditionsAlways || !(await isPassed(keys.keyTermsAndConditions, user));
}

/** Follows a confirmed mobile number: the terms if they have to be accepted, otherwise a new password. */
export async function afterMobileNumber(user: SignedInUser, navigation: Navigation) {
  if (await areTermsDue(user)) replaceCurrentScreenWithScreen(navigation, RouteNames.TERMS_AND_CONDITIONS);
  else await handleChangePasswordFlow(user, navigation);
}

/** Follows accepted terms: a new password where the organisation wants one then. */
export const afterTerms = (user: SignedInUser, navigation: Navigation) =>
  ApplicationSettingsHelper.canNavigateToProfileAfterTermsAndCondition
    ? handleChangePasswordFlow(user, navigation)
    : handleLoginSuccessFlow(navigation);

/** What an organisation puts before the first screen. Only the first gate that applies decides. */
export async function passGates(
  user: SignedInUser,
  request: SignInRequest,
  navigation: Navigation,
): Promise<void> {
  const settings = ApplicationSettingsHelper;
  const { isReviewVersion, providerSessionId } = request;
  holdLink(request, user.userId);
  if (settings.canShowOTPView && !isReviewVersion) return handleOTPFlow(user, navigation);
  if (settings.canShowPasswordChangeView && !mayLackPassword(user)) {
    return handleChangePasswordFlow(user, navigation);
  }
  if (settings.canShowTermsAndConditions && !isReviewVersion && !providerSessionId) {
    if (await areTermsDue(user)) {
      replaceCurrentScreenWithScreen(navigation, RouteNames.TERMS_AND_CONDITIONS);
      return;
    }
  } else if (settings.canShowIntroScreen && !(await isPassed(keys.keyUserIntro, user))) {
    replaceCurrentScreenWithScreen(navigation, RouteNames.INTRO_SCREEN, { goOn: handleLoginSuccessFlow });
    return;
  }
  await handleLoginSuccessFlow(navigation);
}
