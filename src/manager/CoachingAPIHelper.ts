import { AppHelper } from '../core/AppHelper';
import { type MethodType, MethodTypes } from '../core/requests/AjaxCaller';
import { expectReply } from '../core/requests/expectReply';
import { readSaved } from '../core/requests/readSaved';
import { getJson, postJson, requestJson, requestText } from '../core/requests/request';
import { sendCommand } from '../core/requests/sendCommand';
import { isRefusedReply, throwIfRefused } from '../core/requests/throwIfRefused';
import type { LearnerModuleRecord } from '../models/module/LearnerModule';
import type { SkillRecord } from '../models/Skill';

export interface CoachingSession {
  /** 0 until the server has stored the coaching. */
  coachingId: number;
  coachUserId: number;
  coachUserName?: string;
  coachProfilePic?: string | null;
  coacheeUserId: number;
  isLive?: boolean;
  coachingReasonId?: number;
  coachingDate?: string | Date;
  lastUpdated?: string;
  /** When the learner accepts the coaching, their progress in its modules is reset. */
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
  /** Null for a module that the coach added, not one that belongs to a metric. */
  metricId?: number | null;
  metricName?: string | null;
  hasEnrolled?: boolean;
}

/** A whole coaching. Updates send it back complete, with fields that the app doesn't know. */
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
        /** Missing until the server has stored the attachment. */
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

const withPairs = (path: string, query: Query) =>
  `${path}?${new URLSearchParams(query.map(([name, value]) => [name, String(value)]))}`;

const service = (name: 'COACHING' | 'METRICS' | 'SKILL_LEARNING', path: string, query: Query = []) =>
  AppHelper.getMicroServiceUrl(
    AppHelper.MicroServiceTypes[name],
    query.length > 0 ? withPairs(path, query) : path,
  );

const coachingUrl = (path: string, query?: Query) => service('COACHING', `api/coaching${path}`, query);

async function expectData<Reply>(asked: Promise<Reply | null>): Promise<Reply> {
  const reply = await expectReply(asked);
  throwIfRefused(reply);
  return reply;
}
const get = <Reply>(url: string) => expectData(getJson<Reply | null>(url));
const post = <Reply>(url: string, body?: unknown) => expectData(postJson<Reply | null>(url, body));

/** Requests of coaches and of the people they coach. Each function rejects when its request fails. */
export const CoachingAPIHelper = {
  /** POST creates a coaching from its session alone, PUT updates the whole record. */
  async addCoachingToLearner(coaching: CoachingSession | CoachingRecord, callType: MethodType) {
    const reply = await expectReply(
      requestJson({
        serviceUrl: coachingUrl(''),
        callType,
        parameterString: JSON.stringify(coaching),
      }),
    );
    // Some servers answer an update with a bare yes instead of the record.
    if (callType === MethodTypes.PUT && reply && !isRefusedReply(reply)) return coaching as CoachingRecord;
    return readSaved<CoachingRecord>(reply, 'coachingId');
  },

  createModuleMapping: (mapping: object) => post<any>(coachingUrl('/modulemapping'), mapping),

  /** `serviceUrl` is the full address, from `getReporteeEnrollToModuleUrl`. */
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

  /** With a `coachId` of 0, coachings by any coach. */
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
        withPairs('api/module', [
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

  /** A reportee's skills, without the duplicates that the server sends. */
  async getSkillsForLearner(userId: number): Promise<SkillRecord[]> {
    const path = withPairs('api/skill/getSkillAssignmentsForUDFValues', [['userId', userId]]);
    const skills = await post<SkillRecord[]>(AppHelper.getApiUrl(path), []);
    const seen = new Set<unknown>();
    return skills.filter(({ skillId }) => !seen.has(skillId) && seen.add(skillId));
  },

  mapSpecificSkillsToUser: (body: { skills: { skillId: number }[]; userContext: number }) =>
    sendCommand(AppHelper.getApiUrl('api/skill/mapSpecificSkillsToUser'), body),

  resetUserModuleProgress: (body: { moduleId: number; userIds: number[] }) =>
    sendCommand(AppHelper.getApiUrl('api/module/resetUsersModuleProgress'), body),

  updateCoachingIsSeen: (coachingId: number) =>
    post<any>(coachingUrl('/updateisseen', [['coachingId', coachingId]])),

  /** Notifies the metrics service that a KPI result was acted on, as by a coaching. */
  updateMetricAction: (action: MetricAction) =>
    sendCommand(
      service(
        'METRICS',
        AppHelper.isKpiMetricV2()
          ? 'v1/api/metrics-cohort-mappings/updateMetricAction'
          : 'api/metrics/updateMetricAction',
      ),
      action,
    ),
};
