import { CurrentLanguage } from '../../core/languages/CurrentLanguage';

/** The filter panel knows the leaderboard's time-period category by its title. */
export const LEADERBOARD_FILTER_TYPES = {
  get TIME_PERIOD(): string {
    return CurrentLanguage.Language.leaderBoard.timePeriod;
  },
};

export const leaderboardFilterValues = { LEADERBOARD_CUSTOM_RANGE: 'LEADERBOARD_CUSTOM_RANGE' } as const;

/** The index of the custom range among the options of the time-period category. */
export const CUSTOM_RANGE_INDEX = 9;
