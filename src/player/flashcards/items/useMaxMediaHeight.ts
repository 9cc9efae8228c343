import { useWindowDimensions } from 'react-native';
import { READING_WIDTH } from '../../../ui/columns';

/** In a wide window, a picture as wide as its card would leave no room for the text beside it. */
export function useMaxMediaHeight(): number | undefined {
  const { width, height } = useWindowDimensions();
  return width > READING_WIDTH ? height / 2 : undefined;
}
