import type { ScrollViewProps } from 'react-native';
import { deviceInfo } from '../../platform/device';

/**
 * For a row of cards that fingers swipe. For the mouse, `index.html` draws a thin scrollbar below the cards.
 */
export const cardRow = {
  showsHorizontalScrollIndicator: false,
  ...(deviceInfo.isBrowser && { dataSet: { cardRow: '' } }),
} as Pick<ScrollViewProps, 'showsHorizontalScrollIndicator'>;
