import type { ReactNode } from 'react';
import { View } from 'react-native';
import { CommonStyles } from '../../../core/theme/CommonStyles';

/** Several controls at a header's end. */
export const HeaderActions = ({ children }: { children: ReactNode }) => (
  <View style={CommonStyles.flexRow}>{children}</View>
);
