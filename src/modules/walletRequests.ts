import { AppHelper } from '../core/AppHelper';
import { readNumeric } from '../core/lib/readValues';
import { getJson, postJson } from '../core/requests/request';
import { buildSettings } from '../platform/buildSettings';

/** Sent for users without a phone number, because the payment service requires one. */
const PHONE_OF_NOBODY = 1234554321;

/** The address of the page on which the learner pays. */
export async function getPaymentUrl(amount: string): Promise<string | undefined> {
  const { email, firstName, lastName, mobileNumber } = AppHelper.getAppUser();
  const reply = await postJson<{ redirectUrl?: string } | null>(
    AppHelper.getApiUrl('api/payment/redirecttopayment'),
    {
      Amount: amount,
      Email: email,
      Name: `${firstName} ${lastName}`,
      PaymentEntityId: 1,
      PaymentType: 1,
      returnUrl: buildSettings.PAYMENT_RESULT_URL,
      Phone: mobileNumber || PHONE_OF_NOBODY,
    },
  );
  return reply?.redirectUrl;
}

/** Undefined if the reply contains no balance. */
export async function getWalletBalance(): Promise<number | undefined> {
  const reply = await getJson<{ closingBalance?: number } | null>(
    AppHelper.getApiUrl('api/user/getLearnerWalletHighlights'),
  );
  return readNumeric(reply?.closingBalance) ?? undefined;
}
