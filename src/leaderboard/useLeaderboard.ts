import { useMemo, useState } from 'react';
import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showFailure } from '../core/showFailure';
import type { FilterCategory } from '../ui/filters/FilterCategory';
import { useLoad } from '../ui/lists/useLoad';
import { usePagedList } from '../ui/lists/usePagedList';
import { useReloadOnFocus } from '../ui/lists/useReloadOnFocus';
import { useTrackLoadingTime } from '../ui/lists/useTrackLoadingTime';
import { useLatest } from '../ui/useLatest';
import {
  addNewOptions,
  getDateRange,
  getFilterCategories,
  getLeaderboardConfiguration,
  getSelectedSkillsIdFilter,
  getSelectedUDFsFilter,
} from './filters';
import type { OwnPoints } from './points/LeaderboardPointsDisplayView';
import {
  getLeaderboardUsers,
  getSkillsForLearner,
  getUserDefinedFieldsByIds,
  type RankedUser,
} from './requests';

const PAGE_SIZE = 20;
const NONE: FilterCategory[] = [];

/**
 * Loads what the filters are made of. The ranking waits for it: some fields decide who is ranked together.
 */
async function loadFilterSources() {
  const { leaderboardFields } = getLeaderboardConfiguration();
  const ids = leaderboardFields.flatMap((field) =>
    field.displayed || field.defaultToUserValue ? [field.fieldId] : [],
  );
  const { adaptiveJourney, drawer } = CurrentLanguage.Language;
  const showAndRethrow = (text: string) => (failure: unknown) => {
    showFailure(text);
    throw failure;
  };
  const [skills, fields] = await Promise.all([
    getSkillsForLearner().catch(showAndRethrow(adaptiveJourney.failedFetchingSkills)),
    getUserDefinedFieldsByIds(ids).catch(showAndRethrow(drawer.failedFetchingAllUDFs)),
  ]);
  return getFilterCategories(fields, leaderboardFields, skills, AppHelper.getAppUser());
}

type OwnStanding = RankedUser & OwnPoints;

const readFilters = (categories: FilterCategory[]) => ({
  dateRange: getDateRange(categories),
  skillIds: getSelectedSkillsIdFilter(categories),
  filterDataCriteria: getSelectedUDFsFilter(categories),
});

const questionOf = (categories: FilterCategory[]) => {
  const { dateRange, ...others } = readFilters(categories);
  return JSON.stringify({ ...dateRange?.value, ...others });
};

interface FirstPage {
  question: string;
  currentUser: OwnStanding | undefined;
  minYear: number;
}

function convertPoints(user: RankedUser & Omit<OwnPoints, 'conversionFactor'>): OwnStanding {
  const { conversionFactor } = getLeaderboardConfiguration();
  return {
    ...user,
    conversionFactor,
    pointsAvailable: Math.floor((user.pointsAvailable || 0) * conversionFactor),
    pointsRedeemed: Math.floor((user.pointsRedeemed || 0) * conversionFactor),
  };
}

/** Splits off the first three, in the order in which they stand on the podium. */
export const splitRanking = (users: RankedUser[]) => ({
  topUsers: [users[1], users[0], users[2]].filter(Boolean),
  others: users.slice(3),
});

/** The ranking for the chosen filters, page by page, with one's own standing in it. */
export function useLeaderboard() {
  const { userId } = AppHelper.getAppUser();
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const [applied, setApplied] = useState<FilterCategory[]>();
  const [first, setFirst] = useState<FirstPage>();
  const sources = useLoad({ key: ['leaderboardFilters', userId], load: loadFilterSources });
  const loaded = sources.data ?? NONE;
  const categories = applied ? addNewOptions(applied, loaded) : loaded;

  const { dateRange, skillIds, filterDataCriteria } = readFilters(categories);
  const question = questionOf(categories);
  const latestQuestion = useLatest(question);
  const { items, ...ranking } = usePagedList<RankedUser>({
    key: ['leaderboard', userId, question],
    isEnabled: sources.data !== undefined,
    pageSize: PAGE_SIZE,
    getId: (user) => user.userId,
    loadPage: async ({ offset }) => {
      startTrackLoadingTime();
      const { fromYear, fromMonth, toYear, toMonth } = dateRange?.value ?? {};
      const asked = {
        fromIndex: offset,
        recordCount: PAGE_SIZE,
        filterDataCriteria,
        ...(skillIds.length > 0 && { skillIds }),
        ...{ fromYear, fromMonth, toYear, toMonth },
      };
      const reply = await getLeaderboardUsers(asked, endTrackLoadingTime).catch((failure) => {
        showFailure(CurrentLanguage.Language.leaderBoard.failedFetchingUsers);
        throw failure;
      });
      const { allUsers, currentUserData, minYear } = reply;
      // A reload for earlier filters may end after the new ranking has loaded.
      if (offset === 0 && question === latestQuestion.current) {
        const currentUser = currentUserData?.userId ? convertPoints(currentUserData) : undefined;
        setFirst({ question, currentUser, minYear });
      }
      return allUsers ?? [];
    },
  });

  const refresh = () => {
    setApplied(undefined);
    void sources.refresh();
    // Only needed if no filters were applied: otherwise the reset above loads another ranking.
    return question !== questionOf(loaded) || ranking.refresh();
  };
  // Nobody has asked for this reload: people keep their filters and their place.
  useReloadOnFocus(() => {
    void sources.refresh();
    return ranking.refreshInPlace();
  });

  const isWaiting = sources.data === undefined;
  return {
    ...useMemo(() => splitRanking(items), [items]),
    ranking: {
      ...ranking,
      loadingState: isWaiting ? sources.loadingState : ranking.loadingState,
      refresh,
      retry: isWaiting ? sources.retry : ranking.retry,
    },
    categories,
    dateRange,
    applyFilters: setApplied,
    currentUser: first?.question === question ? first.currentUser : undefined,
    customRangeMinYear: first?.minYear,
  };
}
