import { useContext } from 'react';
import { View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { statusBarGrounds } from './statusBarGrounds';

/** Android draws the app under a see-through status bar; this gives the bar its colour. The app mounts one. */
export function StatusBarGround() {
  const color = statusBarGrounds.use().at(-1)?.color;
  const height = useContext(SafeAreaInsetsContext)?.top ?? 0;
  if (!color || height === 0 || PlatformHelper.isiOS()) return null;
  return (
    <View
      style={{
        position: 'absolute',
        top: 0,
        start: 0,
        end: 0,
        height,
        backgroundColor: color,
        pointerEvents: 'none',
      }}
    />
  );
}
