import { View } from 'react-native';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { statusBarBackgrounds } from './statusBarBackgrounds';
import { useInsets } from './useInsets';

/** Android draws the app under a see-through status bar; this gives the bar its colour. The app mounts one. */
export function StatusBarBackground() {
  const color = statusBarBackgrounds.use().at(-1)?.color;
  const { top: height } = useInsets();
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
