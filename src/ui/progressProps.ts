import { CurrentLanguage } from '../core/languages/CurrentLanguage';

/** How every bar and ring tells screen readers its share, from 0 to 1; without one it is just busy. */
export const progressProps = (share?: number, label = '') => ({
  role: 'progressbar' as const,
  'aria-label':
    label ||
    (share === undefined
      ? CurrentLanguage.Language.common.fetchingView.loadingText
      : CurrentLanguage.Language.common.progressText),
  'aria-valuemin': 0,
  'aria-valuemax': 100,
  'aria-valuenow': share === undefined ? undefined : Math.round(share * 100),
});
