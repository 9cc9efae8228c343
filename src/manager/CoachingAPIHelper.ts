import { AppHelper } from '../core/AppHelper';
import { type MethodType, MethodTypes } from '../core/requests/AjaxCaller';
import { expectReply } from '../core/requests/expectReply';
import { order } from '../core/requests/order';
import { readSaved } from '../core/requests/readSaved';
import { saysNo } from '../core/requests/refuseNo';
import { getJson, postJson, requestJson, requestText } from '../core/requests/request';
import type { LearnerModuleRecord } from '../models/module/LearnerModule';
import type { SkillRecord } from '../models/Skill';

export interface CoachingSession {
  /** 0 until it is stored. */
  coachingId: number;
  coachUserId: number;
  coachUserName?: string;
  coachProfilePic?: string | null;
  coacheeUserId: number;
  isLive?: boolean;
  coachingReasonId?: number;
  coachingDate?: string | Date;
  lastUpdated?: string;
  /** Accepting it begins the modules anew. */
  resetModuleProgress?: boolean;
  isPublished?: boolean;
  coachingStrength?: string;
  coachingOpportunity?: string;
  coachingTextFeedback?: string;
  hasViewed?: boolean;
  isCoachingAccepted?: boolean;
  isCompleted?: boolean;
}

export interface CoachingModuleMapping {
  coachingId: number;
  moduleId: number;
  skillId: number | null;
  /** None for a module that the coach chose. */
  metricId?: number | null;
  metricName?: string | null;
  hasEnrolled?: boolean;
}

/** Goes back to the server as it came, with what it holds beyond these fields. */
export interface CoachingRecord {
  coachingId: number;
  session: CoachingSession;
  moduleMapping?: CoachingModuleMapping[] | null;
  skillMapping?:
    | { coachingId: number; skillId: number; skillName?: string; coachingSkillClassification: string }[]
    | null;
  attachments?:
    | {
        coachingId: number;
        attachmentUrl: string;
        consumableUrl?: string;
        /** None until it is stored. */
        coachingAttachmentId?: number;
      }[]
    | null;
  mappingMetricIds?: number[];
}

export interface CoachingReason {
  coachingReasonId: number;
  coachingReasonValue: string;
}

interface MetricAction {
  userId: number;
  isActionTaken: boolean;
  actionType: number;
  actionRecordId: number;
  metricId?: number[];
  metricTimeStampId?: number;
}

type Query = [name: string, value: unknown][];

const withQuery = (path: string, query: Query) =>
  `${path}?${new URLSearchParams(query.map(([name, value]) => [name, String(value)]))}`;

const service = (name: 'COACHING' | 'METRICS' | 'SKILL_LEARNING', path: string, query: Query = []) =>
  AppHelper.getMicroServiceUrl(
    AppHelper.MicroServiceTypes[name],
    query.length > 0 ? withQuery(path, query) : path,
  );

const coachingUrl = (path: string, query?: Query) => service('COACHING', `api/coaching${path}`, query);

const get = <Reply>(url: string) => expectReply(getJson<Reply | null>(url));
const post = <Reply>(url: string, body?: unknown) => expectReply(postJson<Reply | null>(url, body));

/** What coaches and those whom they coach ask of the servers. Each function rejects with its request. */
export const CoachingAPIHelper = {
  /** Creates a coaching from its session by POST, and stores a changed one whole by PUT. */
  async addCoachingToLearner(coaching: CoachingSession | CoachingRecord, callType: MethodType) {
    const reply = await expectReply(
      requestJson({
        serviceUrl: coachingUrl(''),
        callType,
        parameterString: JSON.stringify(coaching),
      }),
    );
    // For a changed one, any yes will do.
    if (callType === MethodTypes.PUT && reply && !saysNo(reply)) return coaching as CoachingRecord;
    return readSaved<CoachingRecord>(reply, 'coachingId');
  },

  createModuleMapping: (mapping: object) => post<any>(coachingUrl('/modulemapping'), mapping),

  /** `serviceUrl` is the whole address, by `getReporteeEnrollToModuleUrl`. */
  enrollUserToModule: (
    serviceUrl: string,
    callType: MethodType,
    body: { moduleId: number; selectedLearnerIds: number[]; batchId?: number },
  ): Promise<string> => requestText({ serviceUrl, callType, parameterString: JSON.stringify(body) }),

  getAllSkillsData: () => get<SkillRecord[]>(AppHelper.getApiUrl('api/skill/getAllSkills')),

  getCoachingCountForUsers: (userId = 0, managerId = 0, managerTypeId = 1) =>
    get<any>(
      coachingUrl('/getCoachingCount', [
        ['userId', userId],
        ['managerId', managerId],
        ['managerTypeId', managerTypeId],
      ]),
    ),

  getCoachingDetails: (coachingId: number) =>
    get<CoachingRecord>(coachingUrl('', [['coachingId', coachingId]])),

  /** 0 stands for any coach. */
  getCoachingHistory: (coachId: number, coacheeId: number, isDraftOnly: boolean) =>
    get<CoachingSession[]>(
      coachingUrl('/getAll', [
        ['coachId', coachId],
        ['coacheeId', coacheeId],
        ['isDraftOnly', isDraftOnly],
      ]),
    ),

  getCoachingReasons: () => get<CoachingReason[]>(coachingUrl('/getCoachingReasons')),

  getModuleDescriptionByModuleIds: (moduleIds: number[]) =>
    post<{ moduleId: number; description: string }[]>(
      AppHelper.getApiUrl('api/module/getModulesDescription'),
      moduleIds,
    ),

  /** The modules that belong to these metrics. */
  getModuleIdsFromCoachingSets: (metricIds: number[], mappingId: number, coachingSetId = 1) =>
    get<number[]>(
      service('METRICS', 'v1/api/metrics-cohort-mappings/coachingsets/modules', [
        ['mappingId', mappingId],
        ...metricIds.map((metricId): [string, number] => ['metricId', metricId]),
        ['coachingSetId', coachingSetId],
      ]),
    ),

  getModuleInfoByModuleIds: (moduleIds: number[], learnerId: number) =>
    get<LearnerModuleRecord[]>(
      AppHelper.getApiUrl(
        withQuery('api/module', [
          ['isForLearner', true],
          ['learnerId', learnerId],
          ...moduleIds.map((moduleId): [string, number] => ['moduleIds', moduleId]),
        ]),
      ),
    ),

  getModulesForSkill: (skillId: number) =>
    post<LearnerModuleRecord[]>(AppHelper.getApiUrl('api/module/safesearch'), {
      skillId,
      stringParameter: '',
    }),

  getRoleScore: () => get<{ roleScore: number }>(service('SKILL_LEARNING', 'api/roleScores')),

  /** A reportee's skills, each once. */
  async getSkillsForLearner(userId: number): Promise<SkillRecord[]> {
    const path = withQuery('api/skill/getSkillAssignmentsForUDFValues', [['userId', userId]]);
    const skills = await post<SkillRecord[]>(AppHelper.getApiUrl(path), []);
    const seen = new Set<unknown>();
    return skills.filter(({ skillId }) => !seen.has(skillId) && seen.add(skillId));
  },

  mapSpecificSkillsToUser: (body: { skills: { skillId: number }[]; userContext: number }) =>
    order(AppHelper.getApiUrl('api/skill/mapSpecificSkillsToUser'), body),

  resetUserModuleProgress: (body: { moduleId: number; userIds: number[] }) =>
    order(AppHelper.getApiUrl('api/module/resetUsersModuleProgress'), body),

  updateCoachingIsSeen: (coachingId: number) =>
    post<any>(coachingUrl('/updateisseen', [['coachingId', coachingId]])),

  /** Notes that something was done about a metric. */
  updateMetricAction: (action: MetricAction) =>
    order(
      service(
        'METRICS',
        AppHelper.isKpiMetricV2()
          ? 'v1/api/metrics-cohort-mappings/updateMetricAction'
          : 'api/metrics/updateMetricAction',
      ),
      action,
    ),
};
