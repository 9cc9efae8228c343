import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { deviceInfo } from '../platform/device';

/**
 * What every progress bar and ring reports to screen readers. `share` goes from 0 to 1; without it the
 * control just says that it is busy.
 */
export function progressProps(share?: number, label = '') {
  const { fetchingView, progressText } = CurrentLanguage.Language.common;
  const name = label || (share === undefined ? fetchingView.loadingText : progressText);
  const percentage = share === undefined ? undefined : Math.round(share * 100);
  // Of the parts of a card, phones say only the labels, not the values.
  const isInLabel = !deviceInfo.isBrowser && percentage !== undefined;
  return {
    role: 'progressbar' as const,
    'aria-label': isInLabel ? `${name} ${percentage}%` : name,
    'aria-valuemin': 0,
    'aria-valuemax': 100,
    'aria-valuenow': isInLabel ? undefined : percentage,
  };
}
