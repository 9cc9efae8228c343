import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { readingColumn } from './columns';
import { ColumnProvider } from './usePageWidth';

interface ColumnProps {
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Keeps its content at reading width on wide windows, for example the texts below a full-width picture. */
export const Column = ({ style, children }: ColumnProps) => (
  <View style={[readingColumn, style]}>
    <ColumnProvider value>{children}</ColumnProvider>
  </View>
);
