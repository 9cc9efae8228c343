import { type Load, registry } from '../../shell/registry';

/** The list of pending surveys that the evaluations lend, once they are built. */
export const findSurveyList = (): Load | undefined =>
  (registry.views() as Record<string, Load | undefined>).PendingStandaloneSurveyList;
