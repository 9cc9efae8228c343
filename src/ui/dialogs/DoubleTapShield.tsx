import { useEffect, useState } from 'react';
import { type GestureResponderEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

/**
 * How long taps are ignored, in milliseconds. A double tap is faster, and nobody can read something new in
 * that time.
 */
const SHIELD_TIME = 450;
/** For familiar buttons: people may soon press the next one on purpose. */
export const SHORT_SHIELD_TIME = 350;

const takeTap = () => true;

/**
 * A tap may begin on the shield and end when the shield lets taps through: a browser would then click what is
 * beneath.
 */
const holdClick = (event: GestureResponderEvent) => event.preventDefault();

interface DoubleTapShieldProps {
  time?: number;
  style?: StyleProp<ViewStyle>;
}

/**
 * Covers something that has just appeared: a quick second tap was meant for what was there before. Keyboards
 * and screen readers ignore this view.
 */
export function DoubleTapShield({ time = SHIELD_TIME, style }: DoubleTapShieldProps) {
  const [isOver, setOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setOver(true), time);
    return () => clearTimeout(timer);
  }, [time]);
  return (
    <View
      onStartShouldSetResponder={takeTap}
      onResponderRelease={holdClick}
      style={[StyleSheet.absoluteFill, style, isOver && styles.open]}
    />
  );
}

const styles = StyleSheet.create({ open: { pointerEvents: 'none' } });
