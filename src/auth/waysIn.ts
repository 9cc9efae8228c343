import { AppHelper } from '../core/AppHelper';

/**
 * Whether people can sign in here with name and password. The app stores' reviewers always can, and so can everybody
 * where the page would otherwise offer nothing. A host app signs people in itself, and only it can log them out.
 */
export const hasPasswordForm = (
  { isReviewVersion = false }: { isReviewVersion?: boolean },
  hasOtherWay: boolean,
) => isReviewVersion || AppHelper.allowLogin() || !(hasOtherWay || AppHelper.isInAppIntegration());

/** Whether people can sign in here with a code sent to their phone. The app stores' reviewers have a password. */
export const hasOtpEntry = ({ isReviewVersion = false }: { isReviewVersion?: boolean }) =>
  AppHelper.allowOTPLogin() && !isReviewVersion;

/**
 * Whether the login screen has no way in at all: people come from the app that hosts this one, or from their company's
 * own.
 */
export const isEnteredFromOutside = () =>
  !AppHelper.allowLogin() && (AppHelper.isInAppIntegration() || AppHelper.getThirdPartySSOUrl() !== '');
