import { type Load, registry } from '../../shell/registry';

/** The list of pending surveys; undefined unless the evaluations feature registers it. */
export const findSurveyList = (): Load | undefined =>
  (registry.views() as Record<string, Load | undefined>).PendingStandaloneSurveyList;
