import { useKeyboardEvent } from '../../ui/useKeyboardEvent';

const MORE = 150;

/** How far the page has to make room for the keyboard. */
export function useKeyboardLift(): number {
  const lift = useKeyboardEvent();
  return lift > 0 ? lift + MORE : 0;
}
