import { useEffect, useState } from 'react';
import { Dimensions, Keyboard } from 'react-native';

const LIFT = Dimensions.get('screen').height / 6;

/** How far a box in the middle of the screen should rise, so that the keyboard leaves it in view. */
export function useKeyboardEvent(): number {
  const [isShown, setShown] = useState(false);
  useEffect(() => {
    const listeners = [
      Keyboard.addListener('keyboardDidShow', () => setShown(true)),
      Keyboard.addListener('keyboardDidHide', () => setShown(false)),
    ];
    return () => {
      for (const listener of listeners) listener.remove();
    };
  }, []);
  return isShown ? LIFT : 0;
}
