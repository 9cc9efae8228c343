import { View, type ViewProps } from 'react-native';
import { closesHints } from './dialogs/passingHints';
import { keepInSight } from './keepInSight';
import { nameScroller } from './nameScroller';

const handleFocus = (event: { target: unknown }) => {
  nameScroller(event);
  keepInSight(event);
};

export const GestureRoot = (props: ViewProps) => (
  <View {...props} {...closesHints} {...{ onFocus: handleFocus }} />
);
