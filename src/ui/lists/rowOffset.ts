import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { deviceInfo } from '../../platform/device';

/**
 * Turns the distance that a row has been scrolled into its scroll offset, and back. In right-to-left layouts,
 * phones still count offsets from the left, and browsers count from the right into negative numbers.
 */
export function rowOffset(passed: number, hiddenWidth: number): number {
  if (!LocalesHelper.isRTL()) return passed;
  return deviceInfo.isBrowser ? -passed : Math.max(0, hiddenWidth - passed);
}

interface Row {
  scrollTo: (to: { x: number; animated?: boolean }) => void;
  scrollToEnd: (options: { animated?: boolean }) => void;
}

export function scrollToFirstCard(row: Row | null, animated = true) {
  // Phones count from the left: in right-to-left layouts, the first card is at the end.
  if (LocalesHelper.isRTL() && !deviceInfo.isBrowser) row?.scrollToEnd({ animated });
  else row?.scrollTo({ x: 0, animated });
}
