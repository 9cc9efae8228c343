import { createContext, useContext, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** Lets a control notify the pressable area around it that it has appeared (1) or gone (-1). */
export const HolderContext = createContext<((change: 1 | -1) => void) | null>(null);

/**
 * For a pressable area: whether it has further controls in it, as cards do. The Android app doesn't ask:
 * screen readers find them there anyway.
 */
export function useHeldControls() {
  const notifyHolder = useContext(HolderContext);
  const [count, setCount] = useState(0);
  const [hold] = useState(() => (change: 1 | -1) => setCount((held) => held + change));
  useEffect(() => {
    if (!notifyHolder) return;
    notifyHolder(1);
    return () => notifyHolder(-1);
  }, [notifyHolder]);
  return { hasControls: count > 0, hold };
}

/**
 * The button of a pressable area with further controls in it. Screen readers find no button inside another
 * one, so this one is beside those controls, behind the content. The area handles its presses.
 */
export const AreaButton = (props: Record<string, unknown>) => (
  <View {...props} style={StyleSheet.absoluteFill} />
);
