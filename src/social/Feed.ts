import { loadable } from '../shell/loadable';

/** The feed of posts, on its own or within the page of a module, skill or team. */
export const Feed = loadable(async () => (await import('./feed/BuzzListView')).BuzzListView);
