import { AppHelper } from '../core/AppHelper';
import { createTaskQueue } from '../core/lib/createTaskQueue';
import { readNumeric, readRecords } from '../core/lib/readValues';
import { isRefusal } from '../core/requests/failures';
import { forThisSession } from '../core/requests/forThisSession';
import { forgetOwnWrites, rememberOwnWrite, withOwnWrites } from '../core/requests/ownWrites';
import { getJson, type MoreOptions, postJson } from '../core/requests/request';
import { throwIfRefused } from '../core/requests/throwIfRefused';
import { StorageHelper } from '../core/storage/StorageHelper';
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
  throwIfRefused(reply);
  return reply?.redirectUrl;
}

const RESULT_PATH = 'api/payment/processinstamojoresponse';

/** Whether the provider has returned to the platform's server, which knows the result of the payment. */
export const isPaymentResult = (url: string) =>
  AppHelper.isTrustedUrl(url) && new URL(url).pathname.includes(RESULT_PATH);

const BALANCE = 'wallet balance';

/**
 * Remembers the balance after a purchase, as the server may still send the old one for some seconds; not
 * while `isInDoubt`.
 */
export const rememberPurchase = (before: number, after: number, isInDoubt: () => boolean) =>
  rememberOwnWrite<unknown>(BALANCE, (held) => (readNumeric(held) === before && !isInDoubt() ? after : held));

/** The balance as the server sends it, less what was spent moments ago. */
export const withPurchases = <Balance>(balance: Balance): Balance => withOwnWrites(BALANCE, balance);

type PaymentResult = 'paid' | 'failed' | 'unknown';

interface PendingPayment {
  payer: string;
  resultUrl: string;
  /**
   * Milliseconds since 1970; missing from payments that earlier versions stored. Don't store a `Moment` here: each tab
   * of a browser has its own steady clock.
   */
  since?: number;
}

const { keyUnconfirmedPayments } = StorageHelper.keys;

const nameUser = () => {
  const { dbPointer, userId } = AppHelper.getAppUser();
  return `${dbPointer} ${userId}`;
};

const readKept = async () =>
  readRecords<PendingPayment>(await StorageHelper.getItemOrNull(keyUnconfirmedPayments));

/** Changes run one after the other, as each rewrites the whole list. */
const inTurn = createTaskQueue();

const change = (edit: (kept: PendingPayment[]) => PendingPayment[]) =>
  inTurn(async () => StorageHelper.setItem(keyUnconfirmedPayments, edit(await readKept())));

/** Milliseconds. Banks may confirm a payment late: until then, the server's "no" may still become a "yes". */
const CONFIRMED_WITHIN = 60 * 60_000;

const mayStillSucceed = ({ since = 0 }: PendingPayment) => Date.now() - since < CONFIRMED_WITHIN;

async function askForResult(payment: PendingPayment, more: MoreOptions): Promise<PaymentResult> {
  const { resultUrl } = payment;
  // Check this first: a "no" is only final if `CONFIRMED_WITHIN` was over when the server was asked.
  const isKept = mayStillSucceed(payment);
  let result: PaymentResult = 'failed';
  try {
    const reply = await getJson<{ status?: string } | null>(resultUrl, { ...more, outlivesSession: true });
    if (reply?.status === 'success') result = 'paid';
  } catch (failure) {
    if (!isRefusal(failure)) return 'unknown';
  }
  if (result === 'failed' && isKept) return result;
  await change((kept) => kept.filter((one) => one.resultUrl !== resultUrl));
  // The payment may have brought the balance back to what it was before a purchase.
  if (result === 'paid') forgetOwnWrites(BALANCE);
  return result;
}

/** The requests under way, by their addresses: the same payment is never asked for twice at a time. */
const underWay = new Map<string, Promise<PaymentResult>>();

function askOnce(payment: PendingPayment, more: MoreOptions = {}): Promise<PaymentResult> {
  const { resultUrl } = payment;
  const asked =
    underWay.get(resultUrl) ?? askForResult(payment, more).finally(() => underWay.delete(resultUrl));
  underWay.set(resultUrl, asked);
  return asked;
}

/** How long a bank gets to confirm a payment before the learner reads that it failed, in milliseconds. */
const MOMENT = 3000;

/**
 * "unknown" if no reply came: the payment may have succeeded anyway. The server books a payment only when it is
 * asked for the result. So the address stays on the device, even after a logout, until the payment has succeeded
 * or is still refused after an hour.
 */
export async function confirmPayment(resultUrl: string): Promise<PaymentResult> {
  const payment = { payer: nameUser(), resultUrl, since: Date.now() };
  await forThisSession(change((kept) => [...kept, payment]));
  const result = await forThisSession(askOnce(payment));
  if (result !== 'failed') return result;
  await forThisSession(new Promise((resolve) => setTimeout(resolve, MOMENT)));
  return forThisSession(askOnce(payment));
}

/** How long the balance waits for payments that are asked for again, in milliseconds. */
const PATIENCE = 5000;

async function askAgain() {
  const kept = await readKept();
  const payer = nameUser();
  const own = kept.filter((one) => one.payer === payer && isPaymentResult(one.resultUrl));
  await Promise.all(own.map((payment) => askOnce(payment, { suppressEvents: true })));
}

/** Call this before reading the balance: it asks again for the user's payments that may still succeed. */
export const confirmPendingPayments = () =>
  forThisSession(Promise.race([askAgain(), new Promise((resolve) => setTimeout(resolve, PATIENCE))]));

/** Undefined if the reply contains no balance. */
export async function getWalletBalance(): Promise<number | undefined> {
  await confirmPendingPayments();
  const reply = await getJson<{ closingBalance?: number } | null>(
    AppHelper.getApiUrl('api/user/getLearnerWalletHighlights'),
  );
  return readNumeric(withPurchases(reply?.closingBalance)) ?? undefined;
}
