import { useEffect, useState } from 'react';
import { Keyboard, useWindowDimensions } from 'react-native';

const MORE = 150;

/** How far the page has to make room for the keyboard. */
export function useKeyboardLift(): number {
  const { height } = useWindowDimensions();
  const [isShown, setShown] = useState(false);
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', () => setShown(true)),
      Keyboard.addListener('keyboardDidHide', () => setShown(false)),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);
  return isShown ? height / 6 + MORE : 0;
}
