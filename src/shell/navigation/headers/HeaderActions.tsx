import type { ReactNode } from 'react';
import { View } from 'react-native';
import { CommonStyles } from '../../../core/theme/CommonStyles';

/** Puts several controls side by side at the end of a header. */
export const HeaderActions = ({ children }: { children: ReactNode }) => (
  <View style={CommonStyles.flexRow}>{children}</View>
);
