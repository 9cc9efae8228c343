import { observable } from './observable';

/** The key of the screen in front, for what lies over all of them. */
export const frontScreen = observable<string | undefined>(undefined);
