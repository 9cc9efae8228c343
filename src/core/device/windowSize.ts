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

let endWait = () => {};

/**
 * Takes the size of a view that fills the window. React Native looks for an iPad's window before there is one, and
 * then notices a new size only when people leave the app and come back.
 */
// Seen with react-native 0.88.
export function takeWindowSize({ nativeEvent: { layout } }: LayoutChangeEvent): void {
  const { width, height } = layout;
  const take = () => {
    const window = Dimensions.get('window');
    if (width === window.width && height === window.height) return;
    Dimensions.set({ screen: Dimensions.get('screen'), window: { ...window, width, height } });
  };
  endWait();
  // In the background, the system lays the app out in other sizes, for its pictures among the open apps. The last
  // size counts at the return: React Native, which doesn't know those taken here, may then see no change.
  if (appState.current() === 'active') take();
  else endWait = appState.onReturn(take);
}
