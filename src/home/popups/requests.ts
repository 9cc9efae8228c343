import { AppHelper } from '../../core/AppHelper';
import { withNumbers } from '../../core/lib/readValues';
import { withQuery } from '../../core/lib/withQuery';
import { getJson } from '../../core/requests/request';
import type { PendingStandaloneSurveyListProps } from '../../manager/evaluations/surveys/PendingStandaloneSurveyList';
import { withoutAnswered } from '../../modules/answeredSurveys';
import type { Page } from '../../ui/lists/usePagedList';

const ask = <T>(service: 'EVALUATIONS' | 'LIVE_SERVICE', path: string) =>
  getJson<T | null>(AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes[service], path));

const FEEDBACK_FROM_ALL_SIDES = 2;

export type PendingEvaluation = NonNullable<PendingStandaloneSurveyListProps['standaloneSurveys']>[number];

/** The stand-alone surveys that wait for the learner. */
export async function getStandaloneSurvey() {
  const path = 'api/evaluation/getMyPendingEvaluations';
  const pending = (await ask<PendingEvaluation[]>('EVALUATIONS', path)) ?? [];
  const surveys = withoutAnswered(pending)
    .map((one) => withNumbers(one, ['evaluationType']))
    .filter(({ evaluationType }) => evaluationType !== FEEDBACK_FROM_ALL_SIDES);
  return {
    mandatorySurveys: surveys.filter(({ isMandatory }) => isMandatory === true),
    optionalSurveys: surveys.filter(({ isMandatory }) => isMandatory !== true),
  };
}

export interface Reportee {
  userName: string;
  userFullName: string;
}

export const REPORTEES_ON_A_PAGE = 25;

/** People who joined the signed-in manager's team on the day of `mappedOn`. */
export async function getReporteesMappedOn(mappedOn: string, offset: number): Promise<Page<Reportee>> {
  const path = withQuery('api/users/currentuser/managertypes/1/reportees', {
    Offset: offset,
    FetchCount: REPORTEES_ON_A_PAGE,
    MappedOn: mappedOn,
    TimezoneOffsetInMins: new Date().getTimezoneOffset(),
  });
  const reply = await getJson<{ data?: Reportee[]; isTruncated?: boolean } | null>(
    AppHelper.getModularMonolithApiUrl(path),
  );
  if (!reply) throw new Error('The reply is empty');
  return { items: reply.data ?? [], hasMore: reply.isTruncated === true };
}

/** The link to the online meeting of a classroom session; empty when the user may not join. */
export const getMeetingLink = (sessionId: string) =>
  ask<string>('LIVE_SERVICE', `api/live/sessions/1/${encodeURIComponent(sessionId)}/link`);
