/** What the header's button of the profile does. */
export const MyProfileMode = { EDIT: 1, UPDATE: 2 } as const;
export type MyProfileMode = (typeof MyProfileMode)[keyof typeof MyProfileMode];
