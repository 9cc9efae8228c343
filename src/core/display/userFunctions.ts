import { readRecord, readRecords, readText } from '../lib/readValues';
import { session } from '../session/session';
import { ApplicationSettingsHelper } from '../settings/ApplicationSettingsHelper';

interface ApprovalRule {
  minThreshold: number;
  maxThreshold: number;
  approvalManagerTypes?: unknown[] | null;
}

interface LeaderboardField {
  fieldId: string | number;
  displayed?: boolean;
}

export const userFunctions = {
  /** The key of a profile field in a user's data: "Business Unit" becomes "business_Unit". */
  getFormattedFieldKey(fieldName: string): string {
    const [first, ...others] = readText(fieldName).split(' ');
    return [first.toLowerCase(), ...others].join('_');
  },

  getPreferredUDFsForAReportee(reportee: Record<string, any>, max = 3): string | undefined {
    const configuration = session.getAppUser()?.getLeaderboardConfiguration();
    if (!configuration) return undefined;
    return readRecords<LeaderboardField>(readRecord(configuration).leaderboardFields)
      .filter((field) => field.displayed)
      .map((field) => reportee[field.fieldId])
      .filter((value) => (value ?? '') !== '')
      .slice(0, max)
      .join(' | ');
  },

  isClassroomApprovalNeeded(cost: number): boolean {
    const rules = readRecords<ApprovalRule>(ApplicationSettingsHelper.getClassroomModuleApprovalRules);
    return rules.some(
      ({ minThreshold, maxThreshold, approvalManagerTypes }) =>
        minThreshold <= cost && cost <= maxThreshold && Boolean(approvalManagerTypes?.length),
    );
  },

  getWalletPrice: <T>(_price: unknown, walletPrice: T): T => walletPrice,
};
