import { announce } from './announce';

export interface ScreenName {
  /**
   * Tells browsers and screen readers which screen is in front. Phones don't say the name of a tab: the press
   * on it has said it already.
   */
  show(screen: { key?: string; title?: string; appName: string; isNew: boolean; isTab: boolean }): void;
}

let front: string | undefined;
let isHeard = true;

export const screenName: ScreenName = {
  // The title may come before the news of the new screen, or only once that has loaded. So the key tells.
  show({ key, title, isTab }) {
    if (key !== front) isHeard = isTab;
    front = key;
    if (isHeard || !title) return;
    isHeard = true;
    announce(title);
  },
};
