/**
 * The pages of the module player. `ActivityListView` and `ActivityRowItem` recognise the list by its number,
 * 2.
 */
export const PlayerPane = { MODULELAUNCHVIEW: 1, ACTIVITYLIST: 2, ACTIVITY: 3 } as const;
export type PlayerPane = (typeof PlayerPane)[keyof typeof PlayerPane];
