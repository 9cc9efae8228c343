import { useWindowDimensions } from 'react-native';
import { READING_WIDTH } from '../../../ui/columns';

/** Limits pictures and videos in wide windows: as wide as the card, they would leave no room for the text. */
export function useMaxMediaHeight(): number | undefined {
  const { width, height } = useWindowDimensions();
  return width > READING_WIDTH ? height / 2 : undefined;
}
