import type { ScrollViewProps } from 'react-native';
import { deviceInfo } from '../../platform/device';

/**
 * For a row of cards that fingers swipe. On phones a press on a card works while the keyboard is open; by
 * default it would only close the keyboard. For the mouse, `index.html` draws a thin scrollbar below the cards.
 */
export const cardRow = {
  showsHorizontalScrollIndicator: false,
  keyboardShouldPersistTaps: 'handled',
  ...(deviceInfo.isBrowser && { dataSet: { cardRow: '' } }),
} as Pick<ScrollViewProps, 'showsHorizontalScrollIndicator' | 'keyboardShouldPersistTaps'>;
