import { AppHelper } from '../../core/AppHelper';
import { expectReply } from '../../core/requests/expectReply';
import { getJson } from '../../core/requests/request';
import { throwIfRefused } from '../../core/requests/throwIfRefused';
import { confirmPendingPayments, withPurchases } from '../walletRequests';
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

export async function getLearnerWalletHighlights(): Promise<WalletHighlights> {
  await confirmPendingPayments();
  const reply = await expectReply(
    getJson<WalletHighlights | null>(AppHelper.getApiUrl('api/user/getLearnerWalletHighlights')),
  );
  throwIfRefused(reply);
  return { ...reply, closingBalance: withPurchases(reply.closingBalance) };
}

export async function getMonthlyLearningWalletReport(month: WalletMonth): Promise<WalletTransaction[]> {
  const query = `fromDate=${month.fromDate}&toDate=${month.toDate}`;
  const reply = await expectReply(
    getJson<{ moduleEnrollmentRecords?: WalletTransaction[] }[] | null>(
      AppHelper.getApiUrl(`api/user/getMonthlyLearningWalletReport?${query}`),
    ),
  );
  throwIfRefused(reply);
  return reply[0]?.moduleEnrollmentRecords ?? [];
}
