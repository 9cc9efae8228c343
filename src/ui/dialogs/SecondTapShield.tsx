import { useEffect, useState } from 'react';
import { type GestureResponderEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

/** A second tap comes sooner, and nobody has read what is new by then. */
const MOMENT = 350;

const takeTap = () => true;

/** When such a tap ends after the moment, a browser would click what lies beneath. */
const holdClick = (event: GestureResponderEvent) => event.preventDefault();

/**
 * Lies over what has just come up: a quick second tap was meant for what had been there before. The keyboard and
 * screen readers pass it by.
 */
export function SecondTapShield({ style }: { style?: StyleProp<ViewStyle> }) {
  const [isOver, setOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setOver(true), MOMENT);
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
