import { AppHelper } from '../../core/AppHelper';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { requestJson } from '../../core/requests/request';
import { buildSettings } from '../../platform/buildSettings';

/** The payment service wants a number from everybody. */
const PHONE_OF_NOBODY = 1234554321;

/** The address of the page on which the learner pays. */
export async function getPaymentUrl(amount: string): Promise<string | undefined> {
  const { email, firstName, lastName, mobileNumber } = AppHelper.getAppUser();
  const reply = await requestJson<{ redirectUrl?: string } | null>({
    serviceUrl: AppHelper.getApiUrl('api/payment/redirecttopayment'),
    callType: MethodTypes.POST,
    parameterString: JSON.stringify({
      Amount: amount,
      Email: email,
      Name: `${firstName} ${lastName}`,
      PaymentEntityId: 1,
      PaymentType: 1,
      returnUrl: buildSettings.PAYMENT_RESULT_URL,
      Phone: mobileNumber || PHONE_OF_NOBODY,
    }),
  });
  return reply?.redirectUrl;
}

/** Nothing when the server does not say it. */
export async function getWalletBalance(): Promise<number | undefined> {
  const reply = await requestJson<{ closingBalance?: number } | null>({
    serviceUrl: AppHelper.getApiUrl('api/user/getLearnerWalletHighlights'),
    callType: MethodTypes.GET,
  });
  return reply?.closingBalance;
}
