import { AppHelper } from '../../core/AppHelper';
import { getJson } from '../../core/requests/request';

/** Where a request's status is remembered after the manager has changed it. */
export const REQUESTS = 'assessment requests';

/** The assessment requests of one group, for its manager; null if the server sends nothing. */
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
