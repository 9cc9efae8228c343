import type { ViewStyle } from 'react-native';

/** The cards of a strip begin below the widget's title, with room for their shadows. */
export const widgetStripStyle: ViewStyle = {
  paddingHorizontal: 16,
  paddingTop: 8,
  paddingBottom: 12,
  gap: 13,
};
