import { useWindowDimensions } from 'react-native';
import { READING_WIDTH } from '../../../ui/columns';

/**
 * Limits pictures and videos in wide windows: as wide as the card, they would leave no room for the text. A video is
 * then as wide as the text at most.
 */
export function useMaxMediaHeight(): number | undefined {
  const { width, height } = useWindowDimensions();
  return width > READING_WIDTH ? Math.min(height / 2, (READING_WIDTH * 9) / 16) : undefined;
}
