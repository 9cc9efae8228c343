import { AppHelper } from '../../core/AppHelper';
import { readRecords } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';

/** Values of a field that let people redeem their points. */
interface RedeemRule {
  fieldId: number;
  fieldValue: unknown[];
}

export const LeaderBoardHelper = {
  /** Whether the signed-in person meets every rule. */
  checkLeaderBoardUdfFieldsAvailableInUserUdf(rules: RedeemRule[]): boolean {
    const fields = AppHelper.getAppUser().organizationalMetaDataFields ?? [];
    const met = fields.filter((field) =>
      rules.some(
        ({ fieldId, fieldValue }) =>
          fieldId === field.fieldId && [fieldValue].flat().includes(field.fieldValue),
      ),
    );
    return fields.length > 0 && met.length === rules.length;
  },

  get isLeaderBoardRedeemFlowEnabled(): boolean {
    const rules = readRecords<RedeemRule>(ApplicationSettingsHelper.getLeaderBoardRedeemWorkflowEnabledUdf);
    return rules.length === 0 || LeaderBoardHelper.checkLeaderBoardUdfFieldsAvailableInUserUdf(rules);
  },
};
