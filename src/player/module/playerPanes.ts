/** The pages of the module player. */
export const PlayerPane = { MODULELAUNCHVIEW: 1, ACTIVITYLIST: 2, ACTIVITY: 3 } as const;
export type PlayerPane = (typeof PlayerPane)[keyof typeof PlayerPane];
