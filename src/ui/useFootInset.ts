import { useContext } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '../platform/keyboard';

/**
 * How much the device covers at the foot of the screen, such as its home indicator; 0 while the keyboard is
 * open there.
 */
export function useFootInset(): number {
  const bottom = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  return useKeyboardHeight() > 0 ? 0 : bottom;
}
