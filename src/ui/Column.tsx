import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { readingColumn } from './columns';
import { ColumnProvider } from './usePageWidth';

interface ColumnProps {
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** What there is to read on a page, also below a picture that is as wide as the window. */
export const Column = ({ style, children }: ColumnProps) => (
  <View style={[readingColumn, style]}>
    <ColumnProvider value>{children}</ColumnProvider>
  </View>
);
