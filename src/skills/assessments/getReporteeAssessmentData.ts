import { AppHelper } from '../../core/AppHelper';
import { getJson } from '../../core/requests/request';

/** The assessment requests of one group that wait for the manager; null when the server says nothing. */
export const getReporteeAssessmentData = ({
  skillAssessmentGroupId,
}: {
  skillAssessmentGroupId: number | string;
}): Promise<{ items: any[] } | null> =>
  getJson(
    AppHelper.getMicroServiceUrl(
      AppHelper.MicroServiceTypes.LXP_SKILL_SERVICE,
      `v1/skill-assessments/reportees?skillAssessmentGroupIds=${encodeURIComponent(skillAssessmentGroupId)}`,
    ),
  );
