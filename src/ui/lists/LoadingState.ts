/** What a screen that loads data has to show. Screens and widgets store these numbers. */
export const LoadingState = {
  FETCHING: 0,
  FETCHED_BUT_EMPTY: 1,
  FETCHED_AND_AVAILABLE: 2,
  /** The load failed, or the device is offline and has no stored data. */
  OFFLINE_NOT_AVAILABLE: 3,
} as const;
export type LoadingState = (typeof LoadingState)[keyof typeof LoadingState];
