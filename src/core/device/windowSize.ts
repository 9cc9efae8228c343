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
  // In the background, the system lays out the app in other sizes, for the pictures in its list of open apps.
  // Take the last of these sizes when people return: React Native doesn't know the ones that were taken here,
  // and may not notice a change.
  if (appState.current() === 'active') take();
  else endWait = appState.onReturn(take);
}
