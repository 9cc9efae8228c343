import { createContext, useContext, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { deviceInfo } from '../platform/device';

/** How a control tells the pressable area around it that it is there, and that it has gone. */
export const HolderContext = createContext<((change: 1 | -1) => void) | null>(null);

/** Whether a pressable area has further controls in it, as cards do. Phones read such areas as one. */
export function useHeldControls() {
  const tellHolder = useContext(HolderContext);
  const [count, setCount] = useState(0);
  const [hold] = useState(() => (change: 1 | -1) => setCount((held) => held + change));
  useEffect(() => {
    if (!deviceInfo.isBrowser || !tellHolder) return;
    tellHolder(1);
    return () => tellHolder(-1);
  }, [tellHolder]);
  return { hasControls: count > 0, hold };
}

/**
 * Screen readers find no button inside another one. So an area with controls in it is a mere surface, and this
 * is its button: it lies behind the content, and the area hears its presses.
 */
export const AreaButton = (props: Record<string, unknown>) => (
  <View {...props} style={StyleSheet.absoluteFill} />
);
