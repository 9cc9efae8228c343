/** What the module player shows. The list and its rows know their own by the number. */
export const PlayerPane = { MODULELAUNCHVIEW: 1, ACTIVITYLIST: 2, ACTIVITY: 3 } as const;
export type PlayerPane = (typeof PlayerPane)[keyof typeof PlayerPane];
