import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { urlPart } from '../../core/lib/urlPart';
import { type AjaxFailure, MethodTypes } from '../../core/requests/AjaxCaller';
import { getJson, postJson, requestText } from '../../core/requests/request';
import { showFailure } from '../../core/showFailure';
import { changeOwnUser } from '../../models/user/changeOwnUser';
import { logSignInFailure } from '../logSignInFailure';

interface SmsReply {
  type?: string;
  message?: string;
}

const smsUrl = (path: string) =>
  AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.NOTIFICATION, `sms/${path}`);

async function expectYes(asked: Promise<SmsReply | null>): Promise<SmsReply> {
  const reply = await asked;
  if (reply?.type !== 'success') throw reply;
  return reply;
}

/** Rejects with the refusing reply, or with the failure of the request. */
export const sendOTP = (mobileNumber: string) =>
  expectYes(postJson(smsUrl(`${urlPart(mobileNumber)}/otp-for-two-factor-auth`)));

export const verifyOTP = (code: string) =>
  expectYes(getJson(smsUrl(`otp-for-two-factor-auth/${urlPart(code)}/verify`)));

/** On a failure it shows the reason itself, and rejects without a value. */
export async function updateMobileNumberToProfile(userId: number, mobileNumber: string): Promise<void> {
  const user = AppHelper.getAppUser();
  const { firstName, lastName, email } = user;
  try {
    await requestText({
      serviceUrl: AppHelper.getApiUrl('api/user/saveBasicUserDetails'),
      callType: MethodTypes.POST,
      parameterString: JSON.stringify({ userId, firstName, lastName, email, mobileNumber }),
    });
  } catch (failure) {
    logSignInFailure(failure);
    const message = parseJson((failure as AjaxFailure).responseText)?.message;
    showFailure(message || CurrentLanguage.Language.profile.alert.failedUpdatingProfile);
    throw undefined;
  }
  changeOwnUser(user, { mobileNumber });
}
