import { View, type ViewProps } from 'react-native';
import { nameScroller } from './nameScroller';

export const GestureRoot = (props: ViewProps) => <View {...props} {...{ onFocus: nameScroller }} />;
