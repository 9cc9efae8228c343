import type { ComponentProps } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { closesHints } from './dialogs/passingHints';

/** On phones a modal is a window of its own, in which gestures need a root of their own. */
export const GestureRoot = (props: ComponentProps<typeof GestureHandlerRootView>) => (
  <GestureHandlerRootView {...props} {...closesHints} />
);
