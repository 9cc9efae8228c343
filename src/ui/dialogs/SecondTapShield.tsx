import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** A second tap comes sooner, and nobody has read what is new by then. */
const MOMENT = 350;

const takeTap = () => true;

/**
 * Lies over what has just come up: a quick second tap was meant for what had been there before. The keyboard and
 * screen readers pass it by.
 */
export function SecondTapShield() {
  const [isOver, setOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setOver(true), MOMENT);
    return () => clearTimeout(timer);
  }, []);
  return isOver ? null : <View onStartShouldSetResponder={takeTap} style={StyleSheet.absoluteFill} />;
}
