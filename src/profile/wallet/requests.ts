import { AppHelper } from '../../core/AppHelper';
import { expectReply } from '../../core/requests/expectReply';
import { isRefusal } from '../../core/requests/failures';
import { getJson } from '../../core/requests/request';
import type { WalletMonth } from './walletMonths';

interface WalletHighlights {
  closingBalance: number;
  /** The total amount spent. */
  debit: number;
  firstTransactionDate?: string | null;
}

export interface WalletTransaction {
  moduleId: number;
  moduleName: string;
  moduleType: number;
  isComplete: boolean;
  /** Above 0 if the learner received coins. */
  rewardPoint: number;
  enrollmentCost: number;
}

export const getLearnerWalletHighlights = () =>
  expectReply(getJson<WalletHighlights | null>(AppHelper.getApiUrl('api/user/getLearnerWalletHighlights')));

export async function getMonthlyLearningWalletReport(month: WalletMonth): Promise<WalletTransaction[]> {
  const query = `fromDate=${month.fromDate}&toDate=${month.toDate}`;
  const reply = await expectReply(
    getJson<{ moduleEnrollmentRecords?: WalletTransaction[] }[] | null>(
      AppHelper.getApiUrl(`api/user/getMonthlyLearningWalletReport?${query}`),
    ),
  );
  return reply[0]?.moduleEnrollmentRecords ?? [];
}

const RESULT_PATH = 'api/payment/processinstamojoresponse';

/** Whether the provider has returned to the platform's server, which knows the result of the payment. */
export const isPaymentResult = (url: string) =>
  AppHelper.isTrustedUrl(url) && new URL(url).pathname.includes(RESULT_PATH);

/** "unknown" if no reply came: the payment may have succeeded all the same. */
export async function confirmPayment(resultUrl: string): Promise<'paid' | 'failed' | 'unknown'> {
  try {
    const reply = await getJson<{ status?: string } | null>(resultUrl);
    return reply?.status === 'success' ? 'paid' : 'failed';
  } catch (failure) {
    return isRefusal(failure) ? 'failed' : 'unknown';
  }
}
