import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { useAppEvent } from '../../core/events/useAppEvent';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { logFailure } from '../../models/logFailure';
import { getAllProviders } from '../../models/module/requests';
import { RecommendationCategories as Ids } from '../../models/recommendations/RecommendationCategories';
import { RecommendedModulesHelper } from '../../models/recommendations/RecommendedModulesHelper';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useLoad } from '../../ui/lists/useLoad';
import { useTrackLoadingTime } from '../../ui/lists/useTrackLoadingTime';
import { useIsOnline } from '../../ui/useIsOnline';
import { ExploreModulesDataHelper } from './ExploreModulesDataHelper';
import {
  type CategoryChecks,
  chooseCategory,
  getOfferedCategories,
  hasFieldValue,
  keepApplicable,
  type RecommendationCategory,
} from './recommendationCategories';
import { toCards } from './recommendedCards';

const udfIdOf = (categories: RecommendationCategory[]) =>
  categories.find(({ id }) => id === Ids.BASED_ON_UDF)?.udfId;

/** Asks the server which of the categories apply to the learner. */
async function checkCategories(categories: RecommendationCategory[]): Promise<CategoryChecks> {
  const has = (wanted: number) => categories.some(({ id }) => id === wanted);
  const [fields, hasManagerContent] = await Promise.all([
    has(Ids.BASED_ON_UDF) &&
      ExploreModulesDataHelper.retrieveRecommendedCategories([udfIdOf(categories) ?? 0]),
    has(Ids.BASED_ON_MANAGER_LIKES) && ExploreModulesDataHelper.retrieveRecommendationBasedOnManagerLikes(),
  ]);
  const checks: CategoryChecks = {};
  if (fields)
    checks.hasFieldValue = hasFieldValue(fields, AppHelper.getAppUser().organizationalMetaDataFields);
  if (has(Ids.BASED_ON_MANAGER_LIKES)) checks.hasManagerContent = hasManagerContent;
  return checks;
}

/** `filters` are the chosen kinds of skills. Choosing both is the same as choosing none. */
export function getRecommendationUrl(
  categoryId: number,
  udfId: number | undefined,
  filters: number[],
): string {
  const path = ExploreModulesDataHelper.RecommendationCategoryApiUrl[categoryId] ?? '';
  const url = AppHelper.getApiUrl(path);
  if (categoryId === Ids.BASED_ON_SKILLS && filters.length === 1)
    return `${url}?enrollmentType=${filters[0]}`;
  return categoryId === Ids.BASED_ON_UDF ? `${url}?udfId=${encodeURIComponent(udfId ?? '')}` : url;
}

/**
 * Filters for recommendations by skill: the skills of the learner's role, and those that they chose out of
 * interest.
 */
function useSkillFilters(hasRoleSkills: boolean | undefined) {
  const [chosen, setChosen] = useState<number[]>([]);
  const [roleBased, interestBased] = RecommendedModulesHelper.getTrendingSkillFilters();
  const toggle = (id: number) => {
    if (hasRoleSkills) setChosen(chosen.includes(id) ? chosen.filter((one) => one !== id) : [...chosen, id]);
  };
  const both = [roleBased, interestBased].map((one) => ({ ...one, isSelect: chosen.includes(one.id) }));
  const filters = hasRoleSkills ? both : [{ ...interestBased, isSelect: true }];
  return { chosen, filters: hasRoleSkills === undefined ? [] : filters, toggle };
}

interface RecommendationOptions {
  navigation: Navigation;
  horizontal: boolean;
  selectedRecommendedTitleId?: number;
  udfId?: number;
  logInfo?: Record<string, any>;
}

/** Loads the learner's categories of recommendations, and the cards of the chosen one. */
export function useRecommendations(options: RecommendationOptions) {
  const { navigation, horizontal, logInfo } = options;
  const [offered] = useState(getOfferedCategories);
  const [selectedId, setSelectedId] = useState<number | undefined>(
    () => ApplicationSettingsHelper.getRecommendedDefaultCategory() ?? options.selectedRecommendedTitleId,
  );
  const udfId = options.udfId ?? udfIdOf(offered);

  const isAnything = () => false;
  const { data: hasRoleSkills } = useLoad({
    key: ['recommendations', 'roleSkills'],
    load: RecommendedModulesHelper.checkRolebasedSkillsExist,
    isEmpty: isAnything,
  });
  const checks = useLoad({
    key: ['recommendations', 'categories'],
    load: () => checkCategories(offered),
    isEmpty: isAnything,
  });
  // A learner without skills for a role has no gap in them.
  const hasGap = hasRoleSkills || !ApplicationSettingsHelper.isLXPProEnabled;
  const categories =
    checks.data && hasRoleSkills !== undefined
      ? keepApplicable(offered, checks.data).filter(({ id }) => hasGap || id !== Ids.BASED_ON_YOUR_SKILL_GAP)
      : undefined;
  // Set once, when the categories have loaded: from then on, only the learner changes the choice.
  const [chips, setChips] = useState<RecommendationCategory[]>();
  const settle = useEffectEvent(() => {
    setChips(categories);
    if (categories) setSelectedId(chooseCategory(categories, selectedId, checks.data ?? {}));
  });
  const isSettled = categories !== undefined;
  useEffect(() => {
    if (isSettled) settle();
  }, [isSettled]);

  const { chosen, filters, toggle } = useSkillFilters(hasRoleSkills);
  const [visit, setVisit] = useState(0);
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const cards = useLoad({
    key: ['recommendations', selectedId, horizontal, visit],
    isEnabled: Boolean(selectedId && ExploreModulesDataHelper.RecommendationCategoryApiUrl[selectedId]),
    load: async () => {
      const serviceUrl = getRecommendationUrl(selectedId!, udfId, chosen);
      startTrackLoadingTime();
      const [reply] = await Promise.all([
        ExploreModulesDataHelper.retrieveRecommendations(serviceUrl),
        getAllProviders().catch(() => []),
      ]);
      endTrackLoadingTime({ ...logInfo, additionalData: { serviceUrl } });
      return {
        modules: toCards(reply, horizontal),
        isSkillAssessmentTaken: reply.isSkillAssessmentTaken === true,
      };
    },
    isEmpty: ({ modules }) => modules.length === 0,
  });
  const { loadingState, refresh } = cards;

  // `refresh` keeps the old cards until those for the new filter have loaded.
  const filtered = useRef(chosen);
  useEffect(() => {
    if (filtered.current === chosen) return;
    filtered.current = chosen;
    void refresh();
  }, [chosen, refresh]);

  const isLoading = loadingState === LoadingState.FETCHING;
  const isOnline = useIsOnline();
  const [isOutdated, setOutdated] = useState(false);
  useEffect(() => navigation.addListener('focus', () => setOutdated(true)), [navigation]);
  useAppEvent('refreshOutdated', () => setOutdated(true));
  // Wait for the connection: a new visit drops the cards that are shown, even if it fails.
  if (isOutdated && isOnline) {
    setOutdated(false);
    if (!isLoading) setVisit(visit + 1);
  }

  const logName = RecommendedModulesHelper.getCategoryNameForLogging(selectedId ?? 0);
  useEffect(() => {
    // If the learner enrols on the module's own page, that is logged with this category.
    StorageHelper.setItemPromise(StorageHelper.keys.keyRecommendationCategoryId, logName).catch((failure) =>
      logFailure('Recommendations', failure),
    );
  }, [logName]);

  return {
    offered,
    categories: chips,
    checks,
    selectedId,
    select: setSelectedId,
    udfId,
    filters,
    toggle,
    cards,
    logName,
  };
}
