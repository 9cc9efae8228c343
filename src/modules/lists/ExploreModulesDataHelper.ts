import { AppHelper } from '../../core/AppHelper';
import { readList, readRecords, withNumbers } from '../../core/lib/readValues';
import { withQuery } from '../../core/lib/withQuery';
import { getJson, postJson } from '../../core/requests/request';
import type { AppUser } from '../../core/session/types';
import { ArtifactModule, type ArtifactRecord } from '../../models/module/ArtifactModule';
import { Module } from '../../models/module/Module';
import type { ModuleRecord } from '../../models/module/ModuleFields';
import { getAllProviders } from '../../models/module/requests';
import { RecommendationCategories } from '../../models/recommendations/RecommendationCategories';
import { withoutAnswered } from '../answeredSurveys';

const { BASED_ON_YOUR_SEARCH, BASED_ON_YOUR_LIKES, BASED_ON_UDF, BASED_ON_SKILLS } = RecommendationCategories;
const { BASED_ON_NEWLY_ADDED_TO_SKILLS, BASED_ON_MANAGER_LIKES, BASED_ON_YOUR_SKILL_GAP } =
  RecommendationCategories;

const RecommendationCategoryApiUrl: Readonly<Record<number, string | undefined>> = {
  [BASED_ON_YOUR_SEARCH]: 'api/learner/getRecommendationBasedOnRecentSearch',
  [BASED_ON_YOUR_LIKES]: 'api/learner/getRecommendationBasedOnTopicsLiked',
  [BASED_ON_UDF]: 'api/learner/getRecommendationBasedOnUDFForLearner',
  [BASED_ON_SKILLS]: 'api/learner/getRecommendationBasedOnUserSkills',
  [BASED_ON_NEWLY_ADDED_TO_SKILLS]: 'api/learner/getRecommendationBasedOnNewlyAddedToSkills',
  [BASED_ON_MANAGER_LIKES]: 'api/learner/getRecommendationBasedOnManagerContent',
  [BASED_ON_YOUR_SKILL_GAP]: 'api/learner/recommendations/skill-gap',
};

export interface RecommendationReply {
  modules: ModuleRecord[];
  artefacts: ArtifactRecord[];
  /** Only set in replies about the learner's skill gap. */
  isSkillAssessmentTaken?: boolean;
}

/**
 * Keeps only the recommended modules and content items of a reply. Their ids are compared as texts, because
 * servers also send numbers.
 */
function getModulesToExplore(reply: Record<string, any> | null): RecommendationReply {
  const wanted = new Set(readRecords(reply?.learningItems).map(({ id }) => String(id)));
  return {
    ...reply,
    modules: readRecords(reply?.modules).filter(({ moduleId }) => wanted.has(String(moduleId))),
    artefacts: readRecords(reply?.artefacts).filter(({ id }) => wanted.has(String(id))),
  };
}

export interface LearningPartner {
  partnerId: number;
  partnerName?: string;
  imageUrl?: string;
  partnerCaption?: string;
  moduleCount?: number;
  /** The text that a search finds the partner's modules by. */
  partnerKeyword?: string;
  /** JSON text that names the field by which a search finds the partner's modules. */
  searchFilter?: string | null;
}

export interface UserDefinedField {
  fieldId: number;
  allowedValues?: { listItemId: number | string; listItemValue: string }[];
}

const evaluations = (path: string) =>
  AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.EVALUATIONS, `api/evaluation/${path}`);

/** Turns the types and states into numbers, because lists filter by them. */
const readEvaluations = (reply: unknown): any[] =>
  readRecords(reply).map((evaluation) =>
    withNumbers(evaluation, ['evaluationType', 'evaluationCategory', 'evaluationStatus', 'completedStatus']),
  );

/**
 * Requests for what a learner could take up next, and for their evaluations. Unless stated otherwise, they
 * reject with the failure object.
 */
export const ExploreModulesDataHelper = {
  RecommendationCategoryApiUrl,
  getModulesToExplore,

  /** Loads the recommendations of one category. `serviceUrl` is made from `RecommendationCategoryApiUrl`. */
  retrieveRecommendations: async (serviceUrl: string): Promise<RecommendationReply> =>
    getModulesToExplore(await getJson(serviceUrl)),

  retrieveRecommendedCategories: async (ids: number[]): Promise<UserDefinedField[]> =>
    readRecords<UserDefinedField>(
      await postJson(AppHelper.getApiUrl('api/admin/getUserDefinedFieldsbyIds'), ids),
    ),

  /** Whether the learner's manager has any content to recommend. */
  retrieveRecommendationBasedOnManagerLikes: async (): Promise<boolean> => {
    const reply = await getJson(AppHelper.getApiUrl('api/learner/checkIfManagerHasLearnerContext'));
    return Array.isArray(reply) ? reply.length > 0 : Boolean(reply);
  },

  /** The content items that the learner has begun; empty if the request fails. */
  retrieveContinueLearningModules: async (): Promise<ArtifactModule[]> => {
    const path = 'api/artifacts/inprogress?limit=25&skip=0&getTotalCount=true';
    try {
      const reply = await getJson<{ results?: ArtifactRecord[] | null } | null>(AppHelper.getApiUrl(path));
      return readRecords(reply?.results).map((record) => new ArtifactModule(record));
    } catch {
      return [];
    }
  },

  retrieveRecommendedModules: async (): Promise<ModuleRecord[]> => {
    const reply = await getJson<{ recommendedModules?: ModuleRecord[] | null } | null>(
      AppHelper.getApiUrl('api/module/getModulesForExploration/-1/20'),
    );
    return readRecords(reply?.recommendedModules);
  },

  retrieveTrendingModules: async (): Promise<{ modulesToExplore: Module[]; serviceUrl: string }> => {
    const serviceUrl = AppHelper.getApiUrl('api/module/getTrendingModules');
    const [records] = await Promise.all([getJson(serviceUrl), getAllProviders().catch(() => [])]);
    return { modulesToExplore: readRecords(records).map((record) => new Module(record)), serviceUrl };
  },

  retrieveLearningPartnersOperation: async (user: AppUser): Promise<LearningPartner[]> =>
    readRecords<LearningPartner>(
      await getJson(AppHelper.getApiUrl('api/analytics/getLearningPartners'), {
        loggingEnabled: user.isLoggingEnabled(),
        logSender: 'LearningPartners',
        userName: user.userName,
        dbPointer: user.dbPointer,
      }),
    ),

  retrieveMyPendingEvaluations: async (): Promise<{ response: any[]; serviceUrl: string }> => {
    const serviceUrl = evaluations('getMyPendingEvaluations');
    return { response: withoutAnswered(readEvaluations(await getJson(serviceUrl))), serviceUrl };
  },
  retrieveEvaluationRuns: async ({ evaluationId }: { evaluationId: number }): Promise<any[]> =>
    readList(await getJson(evaluations(withQuery('getEvaluationRuns', { evaluationId })))),

  /** One page of the surveys that the learner has answered. */
  retrieveCompletedStandaloneSurveys: async (page: { pageLimit: number; offset: number }): Promise<any[]> => {
    const { pageLimit, offset } = page;
    return readEvaluations(
      await getJson(evaluations(withQuery('getMyCompletedStandaloneEvaluations', { pageLimit, offset }))),
    );
  },

  /** Loads all evaluations of this type and category at once. */
  retrieveMyEvaluationDetails: async (kind: {
    evaluationType: number;
    evaluationCategory: number;
  }): Promise<any[]> => {
    const { evaluationType, evaluationCategory } = kind;
    const query = { evaluationType, evaluationCategory, orderByType: 'asc' };
    return readEvaluations(await getJson(evaluations(withQuery('getMyEvaluationDetails', query))));
  },
};
