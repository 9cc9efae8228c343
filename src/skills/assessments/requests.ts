import { isSameId } from '../../core/lib/isSameId';
import { parseJson } from '../../core/lib/parseJson';
import { readRecord, readRecords, readText, withNumbers } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { creatingOnce } from '../../core/requests/creatingOnce';
import { rememberOwnWrite, withOwnWrites } from '../../core/requests/ownWrites';
import { getJson, postJson, requestText } from '../../core/requests/request';
import { throwIfRefused, throwIfStatusFalse } from '../../core/requests/throwIfRefused';
import { unlessDone } from '../../core/requests/unlessDone';
import { skillServiceUrl } from '../skillRequests';
import type { RequestOrder } from './AssessmentRequestSortKeys';
import { AssessmentRequestStatus } from './AssessmentRequestStatus';
import { getReporteeAssessmentData, REQUESTS } from './getReporteeAssessmentData';
import { SkillAssessmentType } from './SkillAssessmentType';

interface AssessmentMetric {
  completedAssessmentsCount?: number;
  pendingAssessmentsCount?: number;
}

/** A skill to be rated on the rating screen. */
export interface RatedSkill {
  skillId: number;
  skillName: string;
  /** The level given before by the person who rates now; 0 for none. */
  competencyLevel?: number;
  /** Only for managers: the id of the assessment, and the level that the reportee gave. */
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

/** A reportee's request to have a group of skills rated. */
export interface AssessmentRequest {
  id: number | string;
  skillAssessmentGroupId: number | string;
  reporteeDisplayName: string;
  status: AssessmentRequestStatus;
  requestedOn: string;
}

interface RequestListOptions {
  pageSize: number;
  /** Empty for no order. */
  orderBy: string;
  orderByType: RequestOrder;
  /** The server expects three values; those not needed are "". */
  assessmentStatuses: readonly string[];
}

interface ManagerRatings {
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

/** Tells self-ratings from the other assessments that may be pending for the same skill. */
export const isSelfRating = ({ assessmentType }: PendingAssessment) =>
  assessmentType === SkillAssessmentType.GROWTH_SIMPLE_SKILL_ASSESSMENT;

const PENDING = 'pending assessments';
const fetchPendingAssessments = async () =>
  readRecords<PendingAssessment>(await getJson(assessmentsUrl('/pending'))).map(withLevels);
/** The ids of the skills that the server has last listed as waiting for a self-rating. */
let skillsToRate = new Set<number>();

export async function getPendingAssessments() {
  const pending = await fetchPendingAssessments();
  skillsToRate = new Set(pending.filter(isSelfRating).map(({ skillId }) => skillId));
  return withOwnWrites(PENDING, pending);
}

const createOnce = creatingOnce();

/** Resolves once the server has the ratings, even if they are from an earlier try. */
export async function saveUserSelfAssessment(ratings: readonly SavedRating[]) {
  const body = ratings.map(({ competencyLevel, skillId }) => ({ competencyLevel, skillId }));
  // The absence of a skill that was never listed doesn't show that the server has its rating.
  const wereListed = ratings.every(({ skillId }) => skillsToRate.has(skillId));
  const isHandedIn = async () => {
    if (!wereListed) return false;
    const waiting = (await fetchPendingAssessments()).filter(isSelfRating);
    const pending = new Set(waiting.map(({ skillId }) => skillId));
    return ratings.every(({ skillId }) => !pending.has(skillId));
  };
  const post = async () => {
    await unlessDone(postJson(assessmentsUrl(), body).then(throwIfRefused), isHandedIn);
    return true;
  };
  // Some servers take the same ratings twice, and the manager would get a second request.
  await createOnce(JSON.stringify(body), post, async () => (await isHandedIn()) || undefined);
  // The server's list may lag behind: take the rated skills out of it, or the learner would be asked again.
  const rated = new Set(ratings.map(({ skillId }) => skillId));
  rememberOwnWrite<PendingAssessment[]>(PENDING, (held) =>
    held.filter((one) => !(isSelfRating(one) && rated.has(one.skillId))),
  );
}

/** The requests of the manager's reportees. The server needs every parameter, even those without a value. */
export async function getAssessmentRequests(options: RequestListOptions) {
  const query = [
    `pageSize=${options.pageSize}`,
    `orderBy=${options.orderBy}`,
    `orderByType=${options.orderByType}`,
    ...options.assessmentStatuses.map((status) => `assessmentStatus=${status}`),
    'continuationToken=null',
    'skillAssessmentGroupIds=null',
  ].join('&');
  const { items } = readRecord(await getJson(assessmentsUrl(`/reportees?${query}`)));
  const requests = readRecords<AssessmentRequest>(items);
  return withOwnWrites(
    REQUESTS,
    requests.map((one) => ({ ...one, reporteeDisplayName: readText(one.reporteeDisplayName) })),
  );
}

const ratingsOf = (groupId: number | string) => `ratings of request ${groupId}`;
const fetchManagerRatings = async (groupId: number | string) =>
  readRecords<RatedSkill>(await getJson(groupUrl(groupId))).map(withLevels);

export const getManagerRatingForReportee = async (groupId: number | string) =>
  withOwnWrites(ratingsOf(groupId), await fetchManagerRatings(groupId));

/** The server's data may lag behind: without this, opening an answered request would start it again. */
function rememberRatings({ skillAssessmentGroupId, status, assessmentResponsesToUpdate }: ManagerRatings) {
  const levels = new Map(assessmentResponsesToUpdate.map((one) => [one.skillId, one.competencyLevel]));
  rememberOwnWrite<RatedSkill[]>(ratingsOf(skillAssessmentGroupId), (held) =>
    held.map((skill) => ({ ...skill, competencyLevel: levels.get(skill.skillId) ?? skill.competencyLevel })),
  );
  rememberOwnWrite<AssessmentRequest[]>(REQUESTS, (held) =>
    held.map((one) =>
      isSameId(one.skillAssessmentGroupId, skillAssessmentGroupId) ? { ...one, status } : one,
    ),
  );
}

async function postManagerRatings(ratings: ManagerRatings) {
  const reply = await requestText({
    serviceUrl: groupUrl(ratings.skillAssessmentGroupId),
    callType: MethodTypes.POST,
    parameterString: JSON.stringify(ratings),
  });
  throwIfStatusFalse(parseJson(reply));
}

export async function setManagerRatingForReportee(ratings: ManagerRatings) {
  await postManagerRatings(ratings);
  rememberRatings(ratings);
}

/** Hands the manager's ratings in. Also succeeds if the server has them from an earlier try. */
export async function completeReporteeAssessment(given: Omit<ManagerRatings, 'status'>) {
  const ratings = { ...given, status: AssessmentRequestStatus.COMPLETED };
  await unlessDone(postManagerRatings(ratings), async () => {
    const { skillAssessmentGroupId, assessmentResponsesToUpdate } = ratings;
    const [isAnswered, held] = await Promise.all([
      isRequestAnswered(skillAssessmentGroupId),
      fetchManagerRatings(skillAssessmentGroupId),
    ]);
    const levels = new Map(held.map(({ skillId, competencyLevel }) => [skillId, competencyLevel]));
    return (
      isAnswered &&
      assessmentResponsesToUpdate.every((one) => levels.get(one.skillId) === one.competencyLevel)
    );
  });
  rememberRatings(ratings);
}

/** Whether a request was answered, perhaps on another device. The server may then no longer list it. */
export async function isRequestAnswered(skillAssessmentGroupId: number | string): Promise<boolean> {
  const { items } = readRecord(await getReporteeAssessmentData({ skillAssessmentGroupId }).catch(() => null));
  return Array.isArray(items) && items.every(({ status }) => status === AssessmentRequestStatus.COMPLETED);
}

/** Whether any reportee is waiting for a rating by this manager. */
export const checkRequestAvailableForManager = () =>
  requestText({ serviceUrl: assessmentsUrl('/reportees/pending'), callType: MethodTypes.HEAD }).then(
    () => true,
    () => false,
  );
