/** On phones a modal is a window of its own, in which gestures need a root of their own. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';
