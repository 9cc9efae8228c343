import { observable } from './observable';

/** The navigation key of the screen in front, for dialogs and everything else outside the screens. */
export const frontScreen = observable<string | undefined>(undefined);

/** The same for the page around it: all tabs of a page share this key. */
export const frontPage = observable<string | undefined>(undefined);
