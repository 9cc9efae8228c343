import { observable } from './observable';

/** The navigation key of the screen in front, for dialogs and others that lie outside all screens. */
export const frontScreen = observable<string | undefined>(undefined);
