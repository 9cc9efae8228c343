import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';

/**
 * Returns a function that checks whether the screen around a component is in front. Components outside all
 * screens always are.
 */
export function useIsInFront(): () => boolean {
  const navigation = useContext(NavigationContext);
  return () => navigation?.isFocused() ?? true;
}
