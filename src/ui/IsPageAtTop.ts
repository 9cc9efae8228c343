import { createContext } from 'react';

/** For the content of a page that scrolls as a whole: whether the page is at its top, or nearly. */
export const IsPageAtTop = createContext(false);
