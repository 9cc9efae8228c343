import { Dimensions, type LayoutChangeEvent } from 'react-native';
import { appState } from '../../platform/appState';

/** The window's size as it is now; it follows rotation and resizing. */
export const windowSize = {
  get width() {
    return Dimensions.get('window').width;
  },
  get height() {
    return Dimensions.get('window').height;
  },
};

/**
 * Takes the size of a view that fills the window. React Native looks for an iPad's window before there is one, and
 * then notices a new size only when people leave the app and come back.
 */
// Seen with react-native 0.88.
export function takeWindowSize({ nativeEvent: { layout } }: LayoutChangeEvent): void {
  const { width, height } = layout;
  const window = Dimensions.get('window');
  if (width === window.width && height === window.height) return;
  // In the background, the system lays the app out in other sizes, for its pictures among the open apps.
  if (appState.current() !== 'active') return;
  Dimensions.set({ screen: Dimensions.get('screen'), window: { ...window, width, height } });
}
