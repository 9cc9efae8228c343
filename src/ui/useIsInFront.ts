import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';

/** Whether the screen that something belongs to is the one in front; what lies over all screens always is. */
export function useIsInFront(): () => boolean {
  const navigation = useContext(NavigationContext);
  return () => navigation?.isFocused() ?? true;
}
