import type { ScrollViewProps } from 'react-native';
import { deviceInfo } from '../../platform/device';

/** For a row that fingers push aside: a mouse moves it by a thin scrollbar below its cards, which `index.html` draws. */
export const cardRow = {
  showsHorizontalScrollIndicator: false,
  ...(deviceInfo.isBrowser && { dataSet: { cardRow: '' } }),
} as Pick<ScrollViewProps, 'showsHorizontalScrollIndicator'>;
