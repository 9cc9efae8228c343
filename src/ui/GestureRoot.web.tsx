import { View, type ViewProps } from 'react-native';
import { closesHints } from './dialogs/passingHints';
import { nameScroller } from './nameScroller';

export const GestureRoot = (props: ViewProps) => (
  <View {...props} {...closesHints} {...{ onFocus: nameScroller }} />
);
