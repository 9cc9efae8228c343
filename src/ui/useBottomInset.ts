import { useKeyboardHeight } from '../platform/keyboard';
import { useInsets } from './useInsets';

/**
 * How much the device covers at the bottom of the screen, such as its home indicator; 0 while the keyboard is
 * open there.
 */
export function useBottomInset(): number {
  const { bottom } = useInsets();
  return useKeyboardHeight() > 0 ? 0 : bottom;
}
