import { useEffect, useState } from 'react';
import { type GestureResponderEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

/**
 * How long taps are ignored, in milliseconds. A double tap is faster, and nobody can read something new in
 * that time.
 */
const SHIELD_TIME = 450;

const takeTap = () => true;

/**
 * A tap on the shield may end after `SHIELD_TIME`, when the shield is open: a browser would then click what
 * lies beneath.
 */
const holdClick = (event: GestureResponderEvent) => event.preventDefault();

/**
 * Covers something that has just appeared: a quick second tap was meant for what was there before. Keyboards
 * and screen readers ignore this view.
 */
export function DoubleTapShield({ style }: { style?: StyleProp<ViewStyle> }) {
  const [isOver, setOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setOver(true), SHIELD_TIME);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View
      onStartShouldSetResponder={takeTap}
      onResponderRelease={holdClick}
      style={[StyleSheet.absoluteFill, style, isOver && styles.open]}
    />
  );
}

const styles = StyleSheet.create({ open: { pointerEvents: 'none' } });
