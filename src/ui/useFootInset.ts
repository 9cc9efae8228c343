import { useContext } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '../platform/keyboard';

/** What the device covers at the foot of the screen; nothing while the keyboard lies there. */
export function useFootInset(): number {
  const bottom = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  return useKeyboardHeight() > 0 ? 0 : bottom;
}
