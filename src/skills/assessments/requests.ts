import { parseJson } from '../../core/lib/parseJson';
import { readRecord, readRecords, withNumbers } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { noteOwnWrite, withOwnWrites } from '../../core/requests/ownWrites';
import { refuseFailed, refuseNo } from '../../core/requests/refuseNo';
import { getJson, postJson, requestText } from '../../core/requests/request';
import { unlessDone } from '../../core/requests/unlessDone';
import { skillServiceUrl } from '../skillRequests';
import type { RequestOrder } from './AssessmentRequestSortKeys';
import { AssessmentRequestStatus } from './AssessmentRequestStatus';
import { getReporteeAssessmentData } from './getReporteeAssessmentData';
import { SkillAssessmentType } from './SkillAssessmentType';

export interface AssessmentMetric {
  completedAssessmentsCount?: number;
  pendingAssessmentsCount?: number;
}

/** A skill on the rating screen. */
export interface RatedSkill {
  skillId: number;
  skillName: string;
  /** What the one who rates now has given before; 0 for nothing. */
  competencyLevel?: number;
  /** For managers: the request's own number, and how the reportee sees it. */
  assessmentId?: number;
  learnerCompetencyLevel?: number;
}

export interface PendingAssessment extends RatedSkill {
  /** One of `SkillAssessmentType`. */
  assessmentType: string;
}

export interface SavedRating {
  skillId: number;
  competencyLevel: number;
  assessmentId?: number;
}

/** The skills that one reportee wants to have rated together. */
export interface AssessmentRequest {
  id: number | string;
  skillAssessmentGroupId: number | string;
  reporteeDisplayName: string;
  status: AssessmentRequestStatus;
  requestedOn: string;
}

export interface RequestListOptions {
  pageSize: number;
  /** "" for no order. */
  orderBy: string;
  orderByType: RequestOrder;
  /** Always three, of which one may be "". */
  assessmentStatuses: readonly string[];
}

export interface ManagerRatings {
  skillAssessmentGroupId: number | string;
  status: AssessmentRequestStatus;
  assessmentResponsesToUpdate: readonly SavedRating[];
}

const assessmentsUrl = (path = '') => skillServiceUrl(`v1/skill-assessments${path}`);
const withLevels = <Rated extends RatedSkill>(skill: Rated): Rated =>
  withNumbers(skill, ['competencyLevel', 'learnerCompetencyLevel']);
const groupUrl = (groupId: number | string) =>
  assessmentsUrl(`/groups/${urlPart(groupId)}/reportee-assessments`);

export const getAssessmentMetric = async (): Promise<AssessmentMetric> =>
  withNumbers<AssessmentMetric>(readRecord(await getJson(assessmentsUrl('/completion-metrics'))), [
    'completedAssessmentsCount',
    'pendingAssessmentsCount',
  ]);

/** The same skill may wait for other assessments, too. */
export const isSelfRating = ({ assessmentType }: PendingAssessment) =>
  assessmentType === SkillAssessmentType.GROWTH_SIMPLE_SKILL_ASSESSMENT;

const PENDING = 'pending assessments';
const fetchPendingAssessments = async () =>
  readRecords<PendingAssessment>(await getJson(assessmentsUrl('/pending'))).map(withLevels);
export const getPendingAssessments = async () => withOwnWrites(PENDING, await fetchPendingAssessments());

/** Resolves once the server has the ratings. */
export async function saveUserSelfAssessment(ratings: readonly SavedRating[]) {
  const body = ratings.map(({ competencyLevel, skillId }) => ({ competencyLevel, skillId }));
  const isHandedIn = async () => {
    const waiting = (await fetchPendingAssessments()).filter(isSelfRating);
    const pending = new Set(waiting.map(({ skillId }) => skillId));
    return ratings.every(({ skillId }) => !pending.has(skillId));
  };
  await unlessDone(postJson(assessmentsUrl(), body).then(refuseNo), isHandedIn);
  // Otherwise it might ask for the same ratings once more.
  const rated = new Set(ratings.map(({ skillId }) => skillId));
  noteOwnWrite<PendingAssessment[]>(PENDING, (held) =>
    held.filter((one) => !(isSelfRating(one) && rated.has(one.skillId))),
  );
}

/** What the manager's reportees wait for. The service wants every key, whether it has a value or not. */
export async function getAssessmentRequests(options: RequestListOptions) {
  const query = [
    `pageSize=${options.pageSize}`,
    `orderBy=${options.orderBy}`,
    `orderByType=${options.orderByType}`,
    ...options.assessmentStatuses.map((status) => `assessmentStatus=${status}`),
    'continuationToken=null',
    'skillAssessmentGroupIds=null',
  ].join('&');
  return readRecords<AssessmentRequest>(
    readRecord(await getJson(assessmentsUrl(`/reportees?${query}`))).items,
  );
}

export const getManagerRatingForReportee = async (groupId: number | string) =>
  readRecords<RatedSkill>(await getJson(groupUrl(groupId))).map(withLevels);

export async function setManagerRatingForReportee(ratings: ManagerRatings) {
  const reply = await requestText({
    serviceUrl: groupUrl(ratings.skillAssessmentGroupId),
    callType: MethodTypes.POST,
    parameterString: JSON.stringify(ratings),
  });
  refuseFailed(parseJson(reply));
}

/** Hands the ratings in. A request that has been answered with just these is done, too. */
export const completeReporteeAssessment = (ratings: Omit<ManagerRatings, 'status'>) =>
  unlessDone(
    setManagerRatingForReportee({ ...ratings, status: AssessmentRequestStatus.COMPLETED }),
    async () => {
      const { skillAssessmentGroupId, assessmentResponsesToUpdate } = ratings;
      const [waiting, held] = await Promise.all([
        getReporteeAssessmentData({ skillAssessmentGroupId }),
        getManagerRatingForReportee(skillAssessmentGroupId),
      ]);
      const isAnswered = waiting?.items.every(({ status }) => status === AssessmentRequestStatus.COMPLETED);
      const levels = new Map(held.map(({ skillId, competencyLevel }) => [skillId, competencyLevel]));
      return (
        isAnswered === true &&
        assessmentResponsesToUpdate.every((one) => levels.get(one.skillId) === one.competencyLevel)
      );
    },
  );

/** Whether any reportee waits for the manager's rating. */
export const checkRequestAvailableForManager = () =>
  requestText({ serviceUrl: assessmentsUrl('/reportees/pending'), callType: MethodTypes.HEAD }).then(
    () => true,
    () => false,
  );
