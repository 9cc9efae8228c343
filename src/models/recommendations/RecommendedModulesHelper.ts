import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { postJson, requestText } from '../../core/requests/request';
import { RecommendationCategories } from './RecommendationCategories';

export interface RecommendationEvent {
  action: 'clicked' | 'enrolled';
  viewSource: string;
  itemType: 'module' | 'artifact';
  itemId: number | string;
  /** The category's name for logging. */
  category: string | null;
}

const logNames: Record<number, string> = {
  [RecommendationCategories.BASED_ON_YOUR_SEARCH]: 'search',
  [RecommendationCategories.BASED_ON_YOUR_LIKES]: 'likes',
  [RecommendationCategories.BASED_ON_UDF]: 'udf',
  [RecommendationCategories.BASED_ON_SKILLS]: 'skills',
  [RecommendationCategories.BASED_ON_NEWLY_ADDED_TO_SKILLS]: 'newlyadded',
  [RecommendationCategories.BASED_ON_MANAGER_LIKES]: 'managerlikes',
};

export const RecommendedModulesHelper = {
  /** The picture and words for a category that has nothing to recommend. */
  getEmptyMessageCategory(id: number) {
    const texts = CurrentLanguage.Language.recommendedModules;
    const likesTitle = fillTerms(texts.basedOnManagerLikesEmptyMessageTitle);
    switch (id) {
      case RecommendationCategories.BASED_ON_YOUR_SEARCH:
        return {
          id,
          image: 'recommendedModuleRecentSearchEmptyView' as const,
          title: texts.basedOnSearchEmptyMessageTitle,
          description: texts.basedOnSearchEmptyMessageDescription,
        };
      case RecommendationCategories.BASED_ON_YOUR_LIKES:
      case RecommendationCategories.BASED_ON_MANAGER_LIKES:
        return {
          id,
          image: 'recommendedModuleManagerLikesEmptyView' as const,
          title: likesTitle,
          description: null,
        };
      case RecommendationCategories.BASED_ON_UDF:
        return {
          id,
          image: 'emptyUdfRecommendation' as const,
          title: likesTitle,
          description: null,
          isUdf: true,
        };
      default:
        return {
          id,
          image: 'recommendedModuleTrendingSkillsEmptyView' as const,
          title: fillTerms(texts.basedOnSkillsEmptyMessageTitle),
          description: fillTerms(texts.basedOnSkillsEmptyMessageDescription),
        };
    }
  },

  getCategoryNameForLogging: (categoryId: number): string => logNames[categoryId] ?? '',

  logEvent: (event: RecommendationEvent): Promise<any> =>
    postJson(AppHelper.getApiUrl('api/module/logModuleAction'), event),

  getTrendingSkillFilters() {
    const { roleBased, interestBased } = CurrentLanguage.Language.mySkills;
    return [
      { name: roleBased, id: 1, isSelect: false },
      { name: interestBased, id: 2, isSelect: false },
    ];
  },

  /** Never rejects: after a failure, resolves with false. */
  checkRolebasedSkillsExist: (): Promise<boolean> =>
    requestText({
      serviceUrl: AppHelper.getApiUrl('api/learner/recommendations/skills/rolebased'),
      callType: MethodTypes.HEAD,
    }).then(
      () => true,
      () => false,
    ),
};
