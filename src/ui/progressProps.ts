import { CurrentLanguage } from '../core/languages/CurrentLanguage';

/**
 * What every progress bar and ring tells screen readers. `share` goes from 0 to 1; without it the control
 * just says that it is busy.
 */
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
