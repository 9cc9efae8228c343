import { LocalesHelper } from '../core/languages/LocalesHelper';
import { useInsets } from './useInsets';

/**
 * Keeps a row or a page clear of cameras and bars at its sides. In Arabic, phones lay out `paddingLeft` on the right,
 * so this goes by the direction of the text.
 */
export function useSidePadding() {
  const { left, right } = useInsets();
  return LocalesHelper.isRTL()
    ? { paddingStart: right, paddingEnd: left }
    : { paddingStart: left, paddingEnd: right };
}
